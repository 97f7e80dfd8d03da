import '../../src/ui/theme.css'
import { createRoot } from 'react-dom/client'
import { text } from '../../src/model/fields'
import { PopupRec } from '../../src/model/state'
import { App } from '../../src/runtime/App'
import { setUserId } from '../../src/runtime/member'
import { startNavigation } from '../../src/runtime/navigation'
import { Screen } from '../../src/runtime/part'
import { view } from '../../src/runtime/view'
import { memoryEngine } from '../../src/store/engine'
import { openStore } from '../../src/store/table'
import { tables } from '../../src/store/tables'
import AccountActions from '../../src/ui/shell/AccountActions.view'
import BottomMenu from '../../src/ui/shell/BottomMenu.view'
import BottomMenu4Column from '../../src/ui/shell/BottomMenu4Column.view'
import HeaderBack from '../../src/ui/shell/HeaderBack.view'
import { Markup } from '../../src/ui/shell/Markup'
import { Popup } from '../../src/ui/shell/Popup'
import PullupPrompt from '../../src/ui/shell/PullupPrompt.view'
import Spinner from '../../src/ui/shell/Spinner.view'
import TermsCondition from '../../src/ui/shell/TermsCondition.view'
import { Tutorial } from '../../src/ui/shell/Tutorial'
import SocialNetwork from '../../src/ui/verify/SocialNetwork.view'

/** The widgets that most screens embed, on one screen. */

const TERMS = 'These terms govern the membership, its cards and its points.\nWho joins the programme agrees to them.\n\n'.repeat(8)
const STEPS = [
  { title: 'Your offers', text: 'The newest ones stand on top. Swipe to see more.' },
  { title: 'Your card', text: 'Show it at the till to earn points.' },
]
const POPUPS: { [name: string]: Partial<PopupRec> } = {
  Error: { MessageType: 0, Message: 'The card number and the name do not match.\nPlease check them.' },
  Success: { MessageType: 1, Message: 'Card is successfully removed from this account.' },
  Notice: { Message: 'You will be redirected to the TAVO website.' },
  Terms: { Message: TERMS },
}

class Widgets extends Screen('Test', 'Widgets', { Text: text('<p>Some <b>formatted</b> text</p>') }) {
  Popup = PopupRec()
  Loading = false
  Guest = false
  Step = 0

  Show(popup: Partial<PopupRec>) {
    this.Popup = PopupRec({ ...popup, Hidden: false })
  }

  async Remove() {
    this.Loading = true
    await new Promise(resolve => setTimeout(resolve, 400))
    this.Show({ MessageType: 0, Type: 'confirm', Message: 'Are you sure you want to remove this card?' })
    this.Loading = false
  }

  Close() {
    this.Popup = PopupRec()
  }

  Set(fields: Partial<Widgets>) {
    Object.assign(this, fields)
  }
}

const WidgetsView = view(Widgets, screen => (
  <div className="ion-page">
    <HeaderBack>Widgets</HeaderBack>
    <main style={{ flex: 1, overflowY: 'auto', padding: '1rem' }}>
      {Object.entries(POPUPS).map(([name, popup]) => (
        <button key={name} type="button" className="link" onClick={() => screen.Show(popup)}>
          {name}
        </button>
      ))}
      <button type="button" className="link" onClick={screen.Remove}>
        Remove
      </button>
      <button type="button" className="link" onClick={() => screen.Set({ Guest: true })}>
        Save
      </button>
      <button type="button" className="link" onClick={() => screen.Set({ Step: 1 })}>
        Tutorial
      </button>
      <button type="button" className="link" onClick={() => setUserId(7)}>
        Become a member
      </button>
      <Markup text={screen.Text} />
      <TermsCondition ReqType="LOG" />
      <AccountActions />
      <SocialNetwork IsFB />
    </main>
    <BottomMenu ActivePage="offers" />
    <BottomMenu4Column ActivePage="perks" />
    <Popup popup={screen.Popup} OnOk={screen.Close} OnConfirm={() => screen.feedback('success', 'Removed')} />
    <Spinner ShowLoading={screen.Loading} />
    <PullupPrompt isShow={screen.Guest} OnClosePullupEvent={() => screen.Set({ Guest: false })} />
    {screen.Step > 0 && (
      <Tutorial steps={STEPS} step={screen.Step} onStep={Step => screen.Set({ Step })} onEnd={() => screen.Set({ Step: 0 })} />
    )}
  </div>
))

await openStore(await memoryEngine(), tables)
await startNavigation({ Widgets: { load: async () => ({ default: WidgetsView }) } }, 'Widgets')
createRoot(document.getElementById('app') as HTMLElement).render(<App />)
