import { isMobileNumber } from '@/core/validations'
import { HOME_CODE } from '@/model/mobile'
import { OTPGen } from '@/model/operations/verification'
import { StageScreen } from './stages'

/** A first mobile number, which the next screen confirms with a code. */
export class LoginValidationStage4 extends StageScreen('LoginValidationStage4') {
  readonly MobilePrefix = HOME_CODE
  Number = this.MobileNumber.slice(this.MobilePrefix.length)

  async OnClickSave() {
    if (!isMobileNumber(this.MobilePrefix, this.Number)) return this.popup.error('Please enter a valid mobile number.')
    await this.busy(async () => {
      this.MobileNumber = this.MobilePrefix + this.Number
      // Go on even if the code was refused. The next screen can ask for another one.
      await this.call(OTPGen, { cardnum: this.CardNumber, mobile: this.MobileNumber })
      await this.open('LoginOTP', this.signIn)
    })
  }
}
