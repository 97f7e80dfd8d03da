import type { ReactNode } from 'react'
import { BackButton } from '@/ui/kit/Frame'
import { PageContent } from '@/ui/kit/Page'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'

interface Props {
  title: string
  /** Replaces going back in the history, also for the phone's back key. */
  onBack?: () => unknown
  tabs?: ReactNode
  children: ReactNode
}

/** The frame of the journey's screens: a way back, the content, and the tab bar. */
export const JourneyPage = ({ title, onBack, tabs, children }: Props) => (
  <Baseframe_Layout headerLeft={<BackButton onClick={onBack} />} title={title} headerContent={tabs} bottom={<BottomMenu4Column />}>
    <PageContent>{children}</PageContent>
    {onBack && <AndroidBackButton_Press onBackKeyDown_Event={onBack} />}
  </Baseframe_Layout>
)
