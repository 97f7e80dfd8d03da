import type { ReactNode } from 'react'
import type { Query } from '../../runtime/query'
import './Fetched.css'

/** What the server has to be asked for. Once it is there, it stays while a newer answer is on its way. */
export function Fetched({ query, children }: { query: Query<unknown>; children: ReactNode }) {
  if (query.answered) return children
  if (query.status !== 'failed') return <div className="fetched-loading" role="status" aria-label="Please wait..." />
  return (
    <div className="fetched-failed">
      <p>This list could not be loaded.</p>
      <button type="button" className="secondary" onClick={() => query.again()}>
        Try again
      </button>
    </div>
  )
}
