/*
 * Shows the kit's controls on three tabs: inputs and rows, a searchable list that grows, and the
 * empty and failed states. The fields of the screen class hold the values, and `bind` ties a
 * control to a field by name. Just the chosen tab is rendered, but the values outlive a change of
 * tab because they sit on the screen. The list and the failing request are queries of the screen,
 * which the buttons and the search field start again.
 */
import { Screen } from '@/runtime/part'
import { bind, view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { RadioGroup } from '@/ui/kit/Checkbox'
import { Expandable } from '@/ui/kit/Expandable'
import { Fetched } from '@/ui/kit/Fetched'
import { DateField, SelectField, TextArea } from '@/ui/kit/Field'
import { GrowingList } from '@/ui/kit/GrowingList'
import { documentTextOutline, giftOutline } from '@/ui/kit/icons'
import { Page, PageOverlay, Panel } from '@/ui/kit/Page'
import { LinkRow, Rows, ValueRow } from '@/ui/kit/Rows'
import { SearchField } from '@/ui/kit/SearchField'
import { EmptyState } from '@/ui/kit/States'
import { Switch } from '@/ui/kit/Switch'
import { Tabs } from '@/ui/kit/Tabs'

const SECTIONS = [
  { title: 'How do I earn points?', content: 'Show your card at the till.' },
  { title: 'When do they expire?', content: 'Together with the card.' },
]
const SIZES = [
  { value: 1, text: 'Small' },
  { value: 2, text: 'Large' },
]

/** The kit's controls on one screen. */
class Kit extends Screen('Test', 'Kit', {}, { guests: true }) {
  /**
   * The index of the chosen tab, which is also the page's `scrollKey`.
   */
  Tab = 0
  Search = ''
  Reminders = false
  Birthday = ''
  /**
   * Shared by the select field and the radio group, so a choice in one shows in the other. The
   * options start at 1, which leaves 0 to mean that nothing is chosen.
   */
  Size = 0
  Note = ''
  ShowTerms = false
  /**
   * The filter comes before the cut, or a search would look through the first 20 rows alone.
   * Searching for `4` gives ten rows: 4, 14, 24, 34 and 40 to 45. The text is read at the time of
   * the call, so typing changes nothing until `reload` runs.
   */
  Rows = this.query(
    async limit =>
      Array.from({ length: 45 }, (_, at) => `Row ${at + 1}`)
        .filter(row => row.includes(this.Search))
        .slice(0, limit),
    { limit: 20 },
  )
  /**
   * Ends in a failure on purpose, to show what `Fetched` makes of it. `onDemand` leaves the first
   * call to the `Fetch` button.
   */
  Broken = this.load(async () => this.fail('The shop is closed.'), { onDemand: true })
}

/**
 * A list as long as its limit counts as having more: 20 rows of 20 raise the limit to 40, 40 of 40
 * raise it to 60, and 45 of 60 end the growth. The second switch keeps `value` at false and
 * answers a tap with a message, which shows a control whose change is refused.
 */
const KitView = view(Kit, screen => (
  <Page
    title="Kit"
    scrollKey={screen.Tab}
    subheader={<Tabs label="Groups" tabs={['Controls', 'List', 'States']} {...bind(screen, 'Tab')} />}
  >
    {screen.Tab === 0 && (
      <>
        <Rows>
          <Switch {...bind(screen, 'Reminders')}>Reminders</Switch>
          <Switch value={false} onChange={() => screen.feedback('error', 'Refused')}>
            Always refused
          </Switch>
          <LinkRow
            icon={documentTextOutline}
            text="Terms"
            note="Opens over the page"
            onClick={() => bind(screen, 'ShowTerms').onChange(true)}
          />
          <ValueRow label="Reminders are">{screen.Reminders ? 'on' : 'off'}</ValueRow>
        </Rows>
        <DateField label="Birthday" {...bind(screen, 'Birthday')} />
        <SelectField label="Size" options={SIZES} {...bind(screen, 'Size')} />
        <RadioGroup label="The same size" options={SIZES} {...bind(screen, 'Size')} />
        <TextArea label="Note" {...bind(screen, 'Note')} />
        <Expandable sections={SECTIONS} />
      </>
    )}
    {screen.Tab === 1 && (
      <>
        <SearchField label="Search" {...bind(screen, 'Search')} onSearch={() => screen.Rows.reload()} />
        <GrowingList
          columns={2}
          hasMore={screen.Rows.value.length === screen.Rows.limit}
          onMore={() => screen.Rows.refresh(screen.Rows.limit + 20)}
        >
          {screen.Rows.value.map(row => (
            <li key={row}>
              <Panel title={row}>
                <p style={{ height: 100 }} />
              </Panel>
            </li>
          ))}
        </GrowingList>
      </>
    )}
    {screen.Tab === 2 && (
      <>
        <EmptyState icon={giftOutline} title="No perks to show" text="New ones arrive every week." />
        <Button kind="secondary" onClick={() => screen.Broken.reload()}>
          Fetch
        </Button>
        <Fetched query={screen.Broken}>Never shown</Fetched>
      </>
    )}
    {screen.ShowTerms && (
      <PageOverlay title="Terms" onClose={() => bind(screen, 'ShowTerms').onChange(false)}>
        Be kind.
      </PageOverlay>
    )}
  </Page>
))

export const screens = { Kit: KitView }
