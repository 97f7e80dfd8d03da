/*
 * Holds the state behind the points summary: the history of the chosen card and the active tab.
 * The view passes this screen to HistoryTabs, which calls back into it when a card or tab is
 * picked. Tab changes and the button for full transactions are also reported to analytics.
 */
import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { openInSystemBrowser } from '@/device/browser'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { CardHistory } from './CardHistory'
import { TABS } from './lines'

/** The points summary of one card. */
export class TransactionHistory extends Screen('AccountPage', 'TransactionHistory') {
  History: CardHistory | undefined = undefined
  ActiveTab = 0

  /**
   * Opening the screen changes no tab, so the first page is reported by hand.
   */
  override OnReady() {
    this.TabsOnTabChange(this.ActiveTab)
  }

  /**
   * The new object replaces the old one before its load starts, so rows of the former card
   * disappear at once instead of standing under the new one.
   */
  GetHistory(CardNumber: string) {
    this.History = new CardHistory(CardNumber)
    return this.History.load(this.call, 'TransactionHistory.GetHistory')
  }

  TabsOnTabChange(ActiveTab: number) {
    this.ActiveTab = ActiveTab
    TrackLayoutScreen(`Points Summary ${TABS[ActiveTab]} Page`)
  }

  OnClickFullTransactions() {
    EventTrack('Points Summary', 'OnClick Full Transactions Button')
    // A question, because the back key presses the only button of a notice.
    const answers = { MessageType: 2, ConfirmText: 'OK' }
    this.popup.confirm('You will be redirected to the TAVO website.', () => this.OnClickOk(), answers)
  }

  OnClickOk() {
    return openInSystemBrowser(`${settings.website}/#login`)
  }
}
