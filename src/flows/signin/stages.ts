import { boolean, email, integer, type Rec, record, secret } from '../../model/fields'
import { PopupRec, told } from '../../model/state'
import { userId } from '../../runtime/member'
import { Screen } from '../../runtime/part'

/**
 * A sign-in with address and password, on its way from `Login` to `Home`. It travels in the inputs of its steps,
 * so in memory alone, and no link can bring one. Until the last step nobody is signed in.
 */
export const SignIn = record({
  Email: email({ secret: true }),
  Password: secret(),
  CardNumber: secret(),
  /** The number that is being confirmed. */
  MobileNumber: secret(),
  SocialMedia: integer(), // 0: offer to link an account
  PasswordExpired: boolean(),
  AgreedTerms: boolean(),
  WithPromoPreference: boolean(),
  WithMobileNumber: boolean(),
  WithSecQuestions: boolean(),
  /** Steps that this sign-in has been through. */
  Done: integer(),
})
export type SignIn = Rec<typeof SignIn>

const LAST = 'LoginValidationStage6'

/** In their order; a step is open while its answer is missing. */
const stages = [
  ['LoginValidationStage1', ({ PasswordExpired }: SignIn) => PasswordExpired],
  ['LoginValidationStage2', ({ AgreedTerms }: SignIn) => !AgreedTerms],
  ['LoginValidationStage3', ({ WithPromoPreference }: SignIn) => !WithPromoPreference],
  ['LoginValidationStage4', ({ WithMobileNumber }: SignIn) => !WithMobileNumber],
  ['LoginValidationStage5', ({ WithSecQuestions }: SignIn) => !WithSecQuestions],
  [LAST, ({ SocialMedia }: SignIn) => SocialMedia === 0],
] as const

type Stage = (typeof stages)[number][0]

const open = (signIn: SignIn) => stages.filter(([, isOpen]) => isOpen(signIn)).map(([stage]) => stage)

/** The next step that has something to ask, or the last one, which signs in. */
export const nextStage = (signIn: SignIn): Stage => open(signIn)[0] ?? LAST

/** Where the member stands: the second of five steps. */
export const progress = (signIn: SignIn) => ({ step: signIn.Done + 1, of: signIn.Done + open(signIn).length })

/** A step of the sign-in. */
export const StageScreen = (name: Stage | 'LoginOTP') =>
  class extends Screen('MainFlow', name, SignIn.fields) {
    Popup = PopupRec()

    /** After a reload nothing is left of the sign-in, and who is signed in has no business here: `Login` knows the way on. */
    protected isUnderWay(): boolean {
      const isUnderWay = this.Email !== '' && userId() === 0
      if (!isUnderWay) void this.open('Login')
      return isUnderWay
    }

    override OnInitialize(): unknown {
      return this.isUnderWay()
    }

    get signIn(): SignIn {
      return SignIn(Object.fromEntries(SignIn.all.map(([name]) => [name, this[name as keyof SignIn]])))
    }

    protected tell(Message: string, MessageType = 0) {
      this.Popup = told(Message, MessageType)
    }

    ClosePopup(): void | Promise<void> {
      this.Popup = PopupRec()
    }

    /** What is done is not gone back to: back leads to `Login`, and a new sign-in goes on where this one has stopped. */
    protected async goOn(done: Partial<SignIn>, insteadOf: Stage | 'LoginOTP' = name): Promise<void> {
      const signIn = { ...this.signIn, ...done, Done: this.Done + 1 }
      await this.open(nextStage(signIn), signIn, { insteadOf })
    }
  }
