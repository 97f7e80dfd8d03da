/*
 * Renders one card block at a time on a test screen. The address decides twice: `cards` picks a
 * wallet of made-up records, and `block` picks the function that draws the block. `prepare` writes
 * the same wallet into both card tables before the screen opens, so blocks that take no cards as
 * props can be tried as well. What the blocks report comes back to the host, as text in the
 * `output` element or, for `transfer`, as the chosen source card.
 */
import type { ReactNode } from 'react'
import { LocalUserCardsRec } from '@/model/local'
import { setUserId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import { LocalLastLoggedInCards, LocalUserCards } from '@/store/tables'
import CardBlockDetails from '@/ui/cards/CardBlockDetails.view'
import CardDetail2 from '@/ui/cards/CardDetail2.view'
import CardInfo from '@/ui/cards/CardInfo.view'
import CardList from '@/ui/cards/CardList.view'
import CardListUpdateInfoDownload from '@/ui/cards/CardListUpdateInfoDownload.view'
import CardTitle from '@/ui/cards/CardTitle.view'
import CardTitlePlain from '@/ui/cards/CardTitlePlain.view'
import PerksCardList from '@/ui/cards/PerksCardList.view'
import UpdateCardDetailsDownload from '@/ui/cards/UpdateCardDetailsDownload.view'
import { Page } from '@/ui/kit/Page'

/** The card blocks as screens hold them, with the cards that the address names: `?block=account&cards=none`. */

const card = (CardNumber: string, CardType: string, CardStatus: string, CardExpiry: string, NameOnCard = 'BEN S CRUZ') =>
  LocalUserCardsRec({ Id: CardNumber, CardNumber, CardType, CardStatus, CardExpiry, NameOnCard, Balance: '5,380.25', UserId: 7 })

const regular = card('5888010020262015', '1', '1', '05/31/2029')
const premium = card('5888000120262021', '2', '1', '11/30/2028')
const expired = card('5888010020262039', '1', '2', '02/28/2025')
const blocked = card('5888010020262047', '1', '3', '08/31/2030')
const bank = card('8880512020262051', '3', '1', '09/30/2028', 'MARIA CRISTINA DE LOS SANTOS')
const wallets: Record<string, LocalUserCardsRec[]> = {
  none: [],
  regular: [regular],
  premium: [premium],
  expired: [expired],
  blocked: [blocked],
  several: [regular, premium, expired, blocked, bank],
}

const asked = new URLSearchParams(location.search)
/**
 * Without `cards` in the address the wallet is `several`. A name that the table lacks gives an
 * empty list, so a misspelt name looks just like `none`.
 */
const cards = wallets[asked.get('cards') ?? 'several'] ?? []

class Host extends Screen('Test', 'Host') {
  Cards: readonly LocalUserCardsRec[] = []
  /**
   * The source card of the `transfer` block: four empty strings until a card is chosen, then
   * replaced as a whole by `choose`.
   */
  Source = { number: '', name: '', points: '', type: '' }
  Heard = ''

  override OnReady() {
    this.Cards = cards
  }
  /**
   * Takes any number of values because the events of the blocks differ in their arguments.
   * `Hear('a', 2)` leaves `a 2`, and the next call overwrites it. The blocks receive it as a bare
   * `host.Hear`, so it relies on the runtime to keep `this` on the host.
   */
  Hear(...values: unknown[]) {
    this.Heard = values.join(' ')
  }
}

/**
 * Functions rather than ready elements, so that only the block asked for is created and reads the
 * host's present values.
 */
const blocks: Record<string, (host: Host) => ReactNode> = {
  account: () => <CardTitle />,
  history: host => <CardTitle AddCardVisibility={false} RemoveBttnVisiblity={false} OnChangeCardItemEvent={host.Hear} />,
  journey: ({ Cards }) => <CardTitlePlain LocalUserCards={Cards} DropDownVisibility={Cards.length > 1} />,
  // Presence alone counts here: `?premium` and `?premium=false` both switch the prestige look on.
  perk: () => <PerksCardList IsPrestige={asked.has('premium')} />,
  // No card is on, because a switch that is on is wider than it looks, and the test measures what overflows.
  profile: () => <CardList InCardNo="none" />,
  download: host => <CardListUpdateInfoDownload Event1={host.Hear} />,
  olderDownload: () => <UpdateCardDetailsDownload />,
  block: host => <CardBlockDetails CardDetails2Event={host.Hear} />,
  transfer: host => {
    const { number, name, points, type } = host.Source
    // Both blocks end here although their events differ in order: `CardInfo` sends the number
    // first, `CardDetail2` the name first and an extra fourth value, which is dropped.
    const choose = (number: string, name: string, points: string, type: string) => {
      host.Source = { number, name, points, type }
    }
    return (
      <>
        <CardInfo InCardInfoCardNo={number} InCardInfoName={name} InCardInfoPoints={points} InCardInfoCardType={type} Event1={choose} />
        <CardDetail2 CardDetails2Event={(name, number, points, _, type) => choose(number, name, points, type)} />
      </>
    )
  },
}

/**
 * An unknown `block` finds no function, and the optional call then renders nothing but the page
 * and its output.
 */
const HostView = view(Host, host => (
  <Page title="My page">
    {blocks[asked.get('block') ?? 'account']?.(host)}
    <output>{host.Heard}</output>
  </Page>
))

export const screens = { Host: HostView }

export async function prepare() {
  setUserId(7)
  await LocalUserCards.CreateOrUpdateAll(cards)
  await LocalLastLoggedInCards.CreateOrUpdateAll(cards)
}
