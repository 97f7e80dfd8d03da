import { classes } from '@/ui/kit/classes'
import { SearchField } from '@/ui/kit/SearchField'

interface Props {
  title: string
  IsSearchState: boolean
  value: string
  onChange: (text: string) => void
  onSearch: () => unknown
}

/** The title of a list's header. The search field takes its place while it is open. */
export const SearchTitle = ({ title, IsSearchState, ...field }: Props) => (
  <>
    <h1 className={classes(IsSearchState && 'for-readers')}>{title}</h1>
    {IsSearchState && <SearchField label="Search " maxLength={50} autoFocus {...field} />}
  </>
)
