import { observer } from 'mobx-react-lite'
import type { GetSettingsResponseRec } from '@/model/operations/settings'
import type { Query } from '@/runtime/query'
import { Fetched } from '@/ui/kit/Fetched'
import { Markup } from './Markup'

interface Props {
  query: Query<{ readonly Response: GetSettingsResponseRec }>
  waitingText?: string
}

/** The content of a page that the server publishes: about, privacy policy or terms. */
export const PublishedPage = observer(({ query, waitingText }: Props) => (
  <Fetched query={query} text={waitingText}>
    {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a keyboard can scroll a long text only if something in it has the focus */}
    <article tabIndex={0}>
      <Markup text={query.value.Response.ResponseData.CONTENT} />
    </article>
  </Fetched>
))
