import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { BackButton, Header } from '@/ui/kit/Frame'
import { HeaderBack } from './HeaderBack'

export default view(HeaderBack, (header, { children }: { children?: ReactNode }) => (
  <Header left={<BackButton onClick={header.OnClickBack} />} title={children} />
))
