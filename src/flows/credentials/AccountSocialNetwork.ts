/*
 * Shows which social networks are linked to the member's login address and changes one link at a
 * time. A fetched code sets two flags. A click then passes a confirm popup, and for linking the
 * network's own sign-in before that, until the change is sent. The flags move once the outcome is
 * `made`, so the screen stays right without a second fetch.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { loginEmail } from '@/core/loginEmail'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { LoginFacebook, LoginGoogle } from '@/core/social'
import { email } from '@/model/fields'
import { FetchSocialPreference, SocialNetworkUnlink } from '@/model/operations/credentials'
import { SocialNetworkLink } from '@/model/operations/signin'
import { errorMessage, handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'

/**
 * Both change calls send these codes as strings, while the fetched `SocialNetwork` is compared as
 * a number.
 */
const FACEBOOK = '1'
const GOOGLE = '2'
type Network = typeof FACEBOOK | typeof GOOGLE

const UNLINKED =
  'Your Facebook/Gmail account was successfully unlinked. You will no longer be able to access the My TAVO app or receive notifications via this social network.'

/** Links and unlinks the member's Facebook and Google accounts. */
export class AccountSocialNetwork extends Screen('AccountPage', 'AccountSocialNetwork', { Email: email() }) {
  IsFBLinked = false
  IsGmailLinked = false

  FetchSocialPreference = this.data(FetchSocialPreference, { after: (): void => this.OnAfterFetch() })

  override async OnInitialize() {
    // An address handed in by the caller wins, and an empty one is filled from the login. Both
    // change calls identify the member by it.
    this.Email ||= await loginEmail()
  }

  override OnReady() {
    TrackLayoutScreen('Social Network Page')
  }

  OnAfterFetch() {
    const { SocialNetwork } = this.FetchSocialPreference.value
    // One number carries both flags: 0 clears both, 1 means Facebook alone, 2 means Google alone,
    // and another value such as 3 sets both. With 1, the list [0, 2] lacks it, so this flag is
    // true, while [0, 1] below has it, so the other is false.
    this.IsFBLinked = ![0, 2].includes(SocialNetwork)
    this.IsGmailLinked = ![0, 1].includes(SocialNetwork)
    if (SocialNetwork === 0) this.popup.error('There is no existing Facebook account linked to your account.')
  }

  async OnClickFB() {
    const { MessageType, MessageText, GraphAPIUserInformation } = await this.busy(LoginFacebook)
    if (MessageType === 0) return this.popup.error(MessageText)
    this.popup.confirm('Are you sure you want to link this Facebook account to your account?', () =>
      this.SocialLinking(FACEBOOK, GraphAPIUserInformation.Email),
    )
  }

  async OnClickGoogle() {
    const showError = (error: Error) => void this.feedback('error', errorMessage(error))
    const signIn = await this.busy(() => handled('AccountSocialNetwork.OnClickGoogle', LoginGoogle, showError))
    // A sign-in that threw leaves no result here. Its message went out through `showError`, so the
    // method just ends without asking for confirmation.
    if (!signIn) return
    if (signIn.MessageType === 0) return this.popup.error(signIn.MessageText)
    this.popup.confirm('Are you sure you want to link this Facebook/Gmail account to your account?', () =>
      this.SocialLinking(GOOGLE, signIn.Gmail),
    )
  }

  OnClickUnlinkFB() {
    this.popup.confirm('Are you sure you want to remove this Facebook account to your account?', () => this.SocialUnlinking(FACEBOOK))
  }

  OnClickUnlinkGoogle() {
    this.popup.confirm('Are you sure you want to remove this Facebook/Gmail account to your account?', () => this.SocialUnlinking(GOOGLE))
  }

  private async SocialLinking(sociallink: Network, socialnetemail: string) {
    const sent = await sendChange(() => this.call(SocialNetworkLink, { email: this.Email, sociallink, socialnetemail }))
    // A refused change and one without a known answer both stop here, and the flag keeps its old
    // value.
    if (sent.outcome !== 'made') return this.reportOutcome('error', problemOf(sent, pleaseRepeat('the account was linked')))
    this.setLinked(sociallink, true)
    this.reportOutcome('success', `You have successfully linked your ${sociallink === FACEBOOK ? 'Facebook' : 'Gmail'} account.`)
  }

  private async SocialUnlinking(sociallink: Network) {
    const sent = await sendChange(() => this.call(SocialNetworkUnlink, { email: this.Email, sociallink }))
    if (sent.outcome !== 'made') return this.reportOutcome('error', problemOf(sent, pleaseRepeat('the account was unlinked')))
    this.setLinked(sociallink, false)
    this.reportOutcome('success', UNLINKED)
  }

  /**
   * Called after a change with outcome `made`. The next fetch sets both flags anew in
   * `OnAfterFetch`.
   */
  private setLinked(network: Network, isLinked: boolean) {
    this[network === FACEBOOK ? 'IsFBLinked' : 'IsGmailLinked'] = isLinked
  }
}
