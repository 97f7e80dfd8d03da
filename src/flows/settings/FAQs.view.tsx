import { view } from '@/runtime/view'
import { Expandable } from '@/ui/kit/Expandable'
import { Fetched } from '@/ui/kit/Fetched'
import { helpCircleOutline } from '@/ui/kit/icons'
import { Page } from '@/ui/kit/Page'
import { EmptyState } from '@/ui/kit/States'
import { Markup } from '@/ui/shell/content/Markup'
import { FAQs } from './FAQs'

export default view(FAQs, ({ GetFaqs, Questions }) => (
  <Page title="FAQs">
    <Fetched query={GetFaqs}>
      {Questions.length === 0 ? (
        <EmptyState icon={helpCircleOutline} title="There are no questions yet" />
      ) : (
        <Expandable
          sections={Questions.map(({ FAQ_TITLE, FAQ_CONTENT }) => ({ title: FAQ_TITLE, content: <Markup text={FAQ_CONTENT} /> }))}
        />
      )}
    </Fetched>
  </Page>
))
