import { observer } from 'mobx-react-lite'
import { type ReactNode, useLayoutEffect } from 'react'
import { errorMessage } from '@/runtime/errors'
import type { Query } from '@/runtime/query'
import { FailedState } from './States'
import { Loading } from './Waiting'

interface Props {
  query: Query<unknown>
  /** The waiting text. */
  text?: string
  children: ReactNode
}

/** Shows a waiting text, then the content or a failure with a retry. Once there is content, it stays during later reads. */
export const Fetched = observer(({ query, text, children }: Props) => {
  useLayoutEffect(() => query.showsFailure(), [query])
  if (query.hasValue) return children
  if (query.status === 'failed') return <FailedState text={errorMessage(query.error)} onRetry={() => query.reload()} />
  return <Loading text={text} />
})
