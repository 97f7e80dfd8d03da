/*
 * Holds the chosen card's history and the active tab for the older points summary, with the same
 * members that HistoryTabs expects. The button for full transactions opens the website directly.
 */
import { openInSystemBrowser } from '@/device/browser'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { CardHistory } from './CardHistory'

/** The older points summary: no analytics, and no notice before the website. */
export class TransactionHistory_BAK extends Screen('AccountPage', 'TransactionHistory_BAK') {
  History: CardHistory | undefined = undefined
  ActiveTab = 0

  /**
   * Starts each card with a fresh CardHistory, so a retry after a failure also begins without the
   * earlier Problem.
   */
  GetHistory(CardNumber: string) {
    this.History = new CardHistory(CardNumber)
    return this.History.load(this.call, 'TransactionHistory_BAK.GetHistory')
  }

  TabsOnTabChange(ActiveTab: number) {
    this.ActiveTab = ActiveTab
  }

  OnClickFullTransactions() {
    return openInSystemBrowser(settings.website)
  }
}
