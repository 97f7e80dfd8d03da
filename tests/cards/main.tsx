import { setupIonicReact } from '@ionic/react'
import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import { LocalUserCardsRec } from '../../src/model/local'
import { App } from '../../src/runtime/App'
import { setUserId } from '../../src/runtime/member'
import { startNavigation } from '../../src/runtime/navigation'
import { Screen } from '../../src/runtime/part'
import { view } from '../../src/runtime/view'
import { memoryEngine } from '../../src/store/engine'
import { openStore } from '../../src/store/table'
import { LocalLastLoggedInCards, LocalUserCards, tables } from '../../src/store/tables'
import CardBlockDetails from '../../src/ui/cards/CardBlockDetails.view'
import CardDetail2 from '../../src/ui/cards/CardDetail2.view'
import CardInfo from '../../src/ui/cards/CardInfo.view'
import CardList from '../../src/ui/cards/CardList.view'
import CardListUpdateInfoDownload from '../../src/ui/cards/CardListUpdateInfoDownload.view'
import CardTitle from '../../src/ui/cards/CardTitle.view'
import CardTitlePlain from '../../src/ui/cards/CardTitlePlain.view'
import PerksCardList from '../../src/ui/cards/PerksCardList.view'
import UpdateCardDetailsDownload from '../../src/ui/cards/UpdateCardDetailsDownload.view'
import '../../src/ui/theme.css'
import './page.css'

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
const cards = wallets[asked.get('cards') ?? 'several'] ?? []

class Host extends Screen('Test', 'Host') {
  Cards: readonly LocalUserCardsRec[] = []
  Source = { number: '', name: '', points: '', type: '' }
  Heard = ''

  override OnReady() {
    this.Cards = cards
  }
  Hear(...values: unknown[]) {
    this.Heard = values.join(' ')
  }
}

const blocks: Record<string, (host: Host) => ReactNode> = {
  account: () => <CardTitle />,
  history: host => <CardTitle AddCardVisibility={false} RemoveBttnVisiblity={false} OnChangeCardItemEvent={host.Hear} />,
  journey: ({ Cards }) => <CardTitlePlain LocalUserCards={Cards} DropDownVisibility={Cards.length > 1} />,
  perk: () => <PerksCardList IsPrestige={asked.has('premium')} />,
  profile: () => <CardList />,
  download: host => <CardListUpdateInfoDownload Event1={host.Hear} />,
  olderDownload: () => <UpdateCardDetailsDownload />,
  block: host => <CardBlockDetails CardDetails2Event={host.Hear} />,
  transfer: host => {
    const { number, name, points, type } = host.Source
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

const HostView = view(Host, host => (
  <main className="cards">
    <h1>My page</h1>
    {blocks[asked.get('block') ?? 'account']?.(host)}
    <output>{host.Heard}</output>
  </main>
))

setupIonicReact({ mode: 'md' })
await openStore(await memoryEngine(), tables)
setUserId(7)
await LocalUserCards.CreateOrUpdateAll(cards)
await LocalLastLoggedInCards.CreateOrUpdateAll(cards)
await startNavigation({ Host: { load: async () => ({ default: HostView }) } }, 'Host')
createRoot(document.getElementById('app') as HTMLElement).render(<App />)
