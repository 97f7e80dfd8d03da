import { UpdateTempoUserInfo } from '@/core/member'
import { GetFirstNameValue } from '@/model/operations/signin'
import { StageScreen } from './stages'

/** Confirms the new mobile number with the code that was sent to it. */
export class LoginOTP extends StageScreen('LoginOTP') {
  GetFirstNameValue = this.data(GetFirstNameValue)

  async CorrectVerificationHandler() {
    await UpdateTempoUserInfo({ Email: this.Email, Mobilenumber: this.MobileNumber })
    await this.openNextStage({ WithMobileNumber: true }, 'LoginValidationStage4')
  }
}
