import { withoutBlanks } from '@/core/cardFormat'
import { loginEmail } from '@/core/loginEmail'
import { secret, text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { AddCardValidation } from '@/model/operations/account'
import { oneLine } from '@/model/texts'
import { showDate } from '@/runtime/clock'
import { errorMessage, handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { startVerification } from '@/ui/verify/start'

/** Checks a further card for the account. The verification then adds it. */
export class AddCard extends Screen('AccountPage', 'AddCard', {
  // The entries are inputs, so they are still there when the member comes back from the code.
  CardNumber: secret(), // in groups, as the field shows it
  CardName: text(),
  BirthDate: secret(),
}) {
  private get missing(): string | undefined {
    if (!/^(3[47]\d{13}|\d{16})$/.test(withoutBlanks(this.CardNumber))) return 'Please enter the complete card number.'
    if (this.CardName.trim() === '') return 'Please enter the name on the card.'
    return this.BirthDate === '' ? 'Please enter the birth date.' : undefined
  }

  async OnClickAddCard() {
    if (this.missing) return this.popup.notice(this.missing)
    await this.busy(() =>
      handled(
        'AddCard.OnClickAddCard',
        () => this.checkAndVerify(),
        error => this.popup.notice(errorMessage(error)),
      ),
    )
  }

  private async checkAndVerify() {
    const CardNumber = withoutBlanks(this.CardNumber)
    const CardName = oneLine(this.CardName)
    const email = await loginEmail()
    const dob = showDate(this.BirthDate).replaceAll('-', '/')
    const { Response } = await this.call(AddCardValidation, { cardnum: CardNumber, cardname: CardName, email, dob })
    if (Response.MessageCode !== DONE) return this.popup.notice(Response.MessageText || 'This card cannot be added.')
    // This screen shows every refusal in its popup.
    const starter = { call: this.call, open: this.open.bind(this), feedback: (_: string, text: string) => this.popup.notice(text) }
    await startVerification(starter, { ReqType: 'AC', CardNumber, CardName })
  }
}
