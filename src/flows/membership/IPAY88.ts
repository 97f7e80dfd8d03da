import { memberCards, startCardChange, UpdateLocalUserCardStorage } from '@/core/cards'
import { loginEmail } from '@/core/loginEmail'
import { secret, text } from '@/model/fields'
import { handled } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'

/**
 * Shows the payment page. The page never tells whether the member has paid; only the cards show it afterwards.
 * `URL` never comes from a link, so nobody can pass off another page as the payment page.
 */
export class IPAY88 extends Screen('Common', 'IPAY88', { URL: secret(), Request: text() }, { guests: true }) {
  /** The expiry of each card before the payment. */
  private before = this.query(memberCards, { limit: 0 })

  override OnInitialize() {
    // After a reload the inputs are gone.
    if (this.URL === '' && this.Request === '') return this.open(userId() === 0 ? 'OSScreen' : 'OnlineRenewal')
    this.onLeave(startCardChange())
  }

  InAppBrowserOnExit() {
    return this.busy(async () => {
      if (this.Request !== 'RENEWAL') return this.open('OSScreen', { isAfterPayment: true }, { insteadOf: 'OSScreen' })
      const isRenewed = await handled('IPAY88.InAppBrowserOnExit', () => this.refreshCards())
      await this.open('OnlineRenewal', { isPaymentMissing: !isRenewed }, { insteadOf: 'OnlineRenewal' })
      if (isRenewed) showFeedback('success', 'Your card has been renewed.')
    })
  }

  /** Returns whether a card has a new expiry. */
  private async refreshCards(): Promise<boolean> {
    await UpdateLocalUserCardStorage(await loginEmail())
    const cards = await memberCards()
    return this.before.value.some(old => cards.some(({ Id, CardExpiry }) => Id === old.Id && CardExpiry !== old.CardExpiry))
  }
}
