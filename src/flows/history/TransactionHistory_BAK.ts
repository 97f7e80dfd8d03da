import { openInSystemBrowser } from '@/device/browser'
import { handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { CardHistory, UserException1 } from './CardHistory'

/** The older points summary: no analytics, and no notice before the website. */
export class TransactionHistory_BAK extends Screen('AccountPage', 'TransactionHistory_BAK') {
  History: CardHistory | undefined = undefined
  ActiveTab = 0

  /** Only a refusal ends the waiting. After another failure, the member picks the card again. */
  async GetHistory(CardNumber: string) {
    const history = new CardHistory(CardNumber)
    this.History = history
    await handled(
      'TransactionHistory_BAK.GetHistory',
      () => history.load(this.call),
      error => {
        if (!(error instanceof UserException1)) throw error
        history.Problem = error.message
      },
    )
  }

  TabsOnTabChange(ActiveTab: number) {
    this.ActiveTab = ActiveTab
  }

  OnClickFullTransactions() {
    return openInSystemBrowser(settings.website)
  }
}
