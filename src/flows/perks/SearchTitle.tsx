import { SearchField } from '@/ui/kit/SearchField'
import { PerksLogo } from './PerksLogo'

interface Props {
  IsSearchState: boolean
  value: string
  onChange: (text: string) => void
  onSearch: () => unknown
}

/** The title of a list's header. The search field takes its place while it is open. */
export const SearchTitle = ({ IsSearchState, ...field }: Props) => (
  <>
    <PerksLogo isHidden={IsSearchState} />
    {IsSearchState && <SearchField label="Search " maxLength={50} autoFocus {...field} />}
  </>
)
