/*
 * Records the member's consent to the terms on the server and then opens the next stage.
 */
import { DONE } from '@/model/memberService'
import { MemberConsent } from '@/model/operations/signin'
import { StageScreen } from './stages'

/** Consent to the current terms. */
export class LoginValidationStage2 extends StageScreen('LoginValidationStage2') {
  Agreed = false

  /**
   * Flips the state instead of setting it, so it must run exactly once for each change.
   */
  TCEvent() {
    this.Agreed = !this.Agreed
  }

  async OnClickDone() {
    await this.busy(async () => {
      const { Response } = await this.call(MemberConsent, { email: this.Email, channel: 'Login', tcver: '1' })
      // Has to stop a refused consent here, or the next stage would open without it.
      if (Response.MessageCode !== DONE) this.fail(Response.MessageText)
      await this.openNextStage({ AgreedTerms: true })
    })
  }
}
