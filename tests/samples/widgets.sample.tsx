/*
 * Gathers popups, prompts, menus and other shared widgets on one screen, with a row of buttons
 * that bring up those which are hidden at first. The state is small: a flag for the guest prompt,
 * a counter for the tutorial and a flag for the spinner. Buttons change it through `Set`, and
 * popups go straight through `screen.popup`.
 */
import type { PopupRec } from '@/model/state'
import { setUserId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import Spinner from '@/spare/blocks/Spinner.view'
import { Button } from '@/ui/kit/Button'
import { Frame } from '@/ui/kit/Frame'
import { PageContent } from '@/ui/kit/Page'
import { Markup } from '@/ui/shell/content/Markup'
import HeaderBack from '@/ui/shell/layout/HeaderBack.view'
import AccountActions from '@/ui/shell/menus/AccountActions.view'
import BottomMenu from '@/ui/shell/menus/BottomMenu.view'
import PullupPrompt from '@/ui/shell/popups/PullupPrompt.view'
import Tutorial from '@/ui/shell/popups/Tutorial.view'
import TermsCondition from '@/ui/shell/terms/TermsCondition.view'
import SocialNetwork from '@/ui/verify/SocialNetwork.view'

/** The widgets that most screens embed, on one screen. */

const TERMS = 'These terms govern the membership, its cards and its points.\nWho joins the programme agrees to them.\n\n'.repeat(8)
/**
 * The address can supply the markup, so a test can try its own. An empty `Text=` stays empty,
 * because `??` steps in just when the parameter is absent.
 */
const TEXT = new URLSearchParams(location.search).get('Text') ?? '<p>Some <b>formatted</b> text</p>'
const STEPS = [
  { title: 'Your offers', text: 'The newest ones stand on top. Swipe to see more.' },
  { title: 'Your card', text: 'Show it at the till to earn points.' },
]
/**
 * The key is the label of the button. `Notice` and `Terms` leave `MessageType` out to show a popup
 * without one, and `Terms` is long enough to try a tall text.
 */
const POPUPS: { [name: string]: Partial<PopupRec> } = {
  Error: { MessageType: 0, Message: 'The card number and the name do not match.\nPlease check them.' },
  Success: { MessageType: 1, Message: 'Card is successfully removed from this account.' },
  Notice: { Message: 'You will be redirected to the TAVO website.' },
  Terms: { Message: TERMS },
}

class Widgets extends Screen('Test', 'Widgets', {}, { guests: true }) {
  Loading = false
  Guest = false
  /**
   * Counts the taps and serves as the tutorial's React key: a new number mounts a fresh tutorial,
   * which starts over, where an unchanged key would keep the old one.
   */
  Tutorials = 0

  /** Waits until the test, or a developer in the console, calls `answer()`. */
  async Remove() {
    await this.busy(async () => {
      // Puts the promise's own resolver on `window`, so the busy state lasts as long as the caller
      // likes. A second call replaces `answer`, and the first promise can then no longer be
      // resolved from there.
      await new Promise(answer => Object.assign(window, { answer }))
      this.popup.confirm('Are you sure you want to remove this card?', () => this.feedback('success', 'Removed'))
    })
  }

  /**
   * Lets the arrow functions of the view change fields in one expression. The type admits just the
   * names that the class has.
   */
  Set(fields: Partial<Widgets>) {
    Object.assign(this, fields)
  }
}

const WidgetsView = view(Widgets, screen => (
  <Frame header={<HeaderBack>Widgets</HeaderBack>} footer={<BottomMenu ActivePage="offers" />}>
    <PageContent>
      {Object.entries(POPUPS).map(([name, popup]) => (
        <Button key={name} kind="link" onClick={() => screen.popup.show(popup)}>
          {name}
        </Button>
      ))}
      <Button kind="link" onClick={screen.Remove}>
        Remove
      </Button>
      <Button kind="link" onClick={() => screen.Set({ Guest: true })}>
        Save
      </Button>
      <Button kind="link" onClick={() => screen.Set({ Tutorials: screen.Tutorials + 1 })}>
        Tutorial
      </Button>
      <Button kind="link" onClick={() => setUserId(7)}>
        Become a member
      </Button>
      <article>
        <Markup text={TEXT} />
      </article>
      <TermsCondition ReqType="LOG" />
      <AccountActions />
      <SocialNetwork IsFB />
    </PageContent>
    <Spinner ShowLoading={screen.Loading} />
    <PullupPrompt isShow={screen.Guest} OnClosePullupEvent={() => screen.Set({ Guest: false })} />
    {screen.Tutorials > 0 && <Tutorial key={screen.Tutorials} Description={`SAMPLE ${screen.Tutorials}`} steps={STEPS} />}
  </Frame>
))

export const screens = { Widgets: WidgetsView }
