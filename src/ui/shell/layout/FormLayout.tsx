import type { FormPageProps } from '@/ui/kit/FormPage'
import { FormContent } from '@/ui/kit/FormPage'
import { BackButton } from '@/ui/kit/Frame'
import { PageContent } from '@/ui/kit/Page'
import Baseframe_Layout from './Baseframe_Layout.view'

/** A `FormPage` inside the main layout, which brings the idle sign-out and the device check. */
export const FormLayout = ({ onBack, actions, ...form }: FormPageProps) => (
  <Baseframe_Layout headerLeft={<BackButton onClick={onBack} />} headerRight={actions}>
    <PageContent>
      <FormContent {...form} />
    </PageContent>
  </Baseframe_Layout>
)
