import { reaction } from 'mobx'
import { boolean, email, integer, type Rec, record, secret } from '@/model/fields'
import { inBackground } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { currentScreen, openScreen } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import { abandonSignIn } from '@/session/signIn'

/**
 * The state of a sign-in between `Login` and `Home`. The stages pass it on as their inputs, so it is only in memory.
 * Nobody is signed in before the last stage.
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
  /** The number of stages completed so far. */
  Done: integer(),
})
export type SignIn = Rec<typeof SignIn>

const LAST = 'LoginValidationStage6'

/** The stages in order, each with the condition under which it is shown. */
const stages = [
  ['LoginValidationStage1', ({ PasswordExpired }: SignIn) => PasswordExpired],
  ['LoginValidationStage2', ({ AgreedTerms }: SignIn) => !AgreedTerms],
  ['LoginValidationStage3', ({ WithPromoPreference }: SignIn) => !WithPromoPreference],
  ['LoginValidationStage4', ({ WithMobileNumber }: SignIn) => !WithMobileNumber],
  ['LoginValidationStage5', ({ WithSecQuestions }: SignIn) => !WithSecQuestions],
  [LAST, ({ SocialMedia }: SignIn) => SocialMedia === 0],
] as const

type Stage = (typeof stages)[number][0]

const openStages = (signIn: SignIn) => stages.filter(([, isOpen]) => isOpen(signIn)).map(([stage]) => stage)

/** The next stage that has something to ask, or else the last one, which signs in. */
export const nextStage = (signIn: SignIn): Stage => openStages(signIn)[0] ?? LAST

/** The numbers for "Step 2 of 5". */
export const progress = (signIn: SignIn) => ({ step: signIn.Done + 1, of: signIn.Done + openStages(signIn).length })

/** Opens Home after a sign-in, and removes the sign-in's screens from the history. */
export const openHome = () => openScreen('Home', {}, { insteadOf: 'Login' })

let stopWatching = () => {}

/** Ends the sign-in as soon as any other screen than one of its stages is shown. */
export function abandonWhenLeft(): void {
  stopWatching()
  stopWatching = reaction(currentScreen, screen => {
    const name = screen?.instance.type.part
    if (name === 'LoginOTP' || stages.some(([stage]) => stage === name)) return
    stopWatching()
    inBackground('AbandonSignIn', abandonSignIn)
  })
}

/** The base class of the sign-in's stages. */
export const StageScreen = (name: Stage | 'LoginOTP') =>
  class extends Screen('MainFlow', name, SignIn.fields, { guests: true }) {
    /** After a reload the inputs are gone, and a member has nothing to do here. Both go to `Login`. */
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

    /** Opens the next stage in place of this one, so back leads to `Login`. */
    protected async openNextStage(done: Partial<SignIn>, insteadOf: Stage | 'LoginOTP' = name): Promise<void> {
      const signIn = { ...this.signIn, ...done, Done: this.Done + 1 }
      await this.open(nextStage(signIn), signIn, { insteadOf })
    }
  }
