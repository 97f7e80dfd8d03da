/*
 * Renders form controls over one module-level `live` object, so the values live outside the screen
 * class. Plain fields read and write it through `bind`, while the question and category controls
 * report a change and a handler puts a new list into the object. The screen class holds just the
 * country list, wrapped in a query because the mobile field takes its list in that form. The
 * object also hangs on `window`, where a test or the console can reach it.
 */
import { live } from '@/runtime/live'
import { Screen } from '@/runtime/part'
import { Query } from '@/runtime/query'
import { bind, view } from '@/runtime/view'
import { CategoryTicks } from '@/ui/forms/CategoryTicks'
import { MobileField } from '@/ui/forms/MobileField'
import { amount, input_card_number, limitInput, RestrictionOnInputField } from '@/ui/forms/masks'
import { PasswordField } from '@/ui/forms/PasswordField'
import { QuestionPickers } from '@/ui/forms/QuestionPickers'
import { unanswered, withQuestion } from '@/ui/forms/questions'
import { strengthBar } from '@/ui/forms/StrengthBar'
import { Page } from '@/ui/kit/Page'
import { TextField } from '@/ui/kit/TextField'

/** Every field of the app on one page, bound to live values as a screen binds them. */

const questions = [
  { QRank: '', QId: '3', Question: 'What was the name of your first pet?' },
  { QRank: '', QId: '8', Question: 'In which city or municipality did your mother and your father meet each other?' },
  { QRank: '', QId: '11', Question: 'What is your favourite dish?' },
  { QRank: '', QId: '1', Question: 'Who was your best friend at school?' },
]
/**
 * The position becomes the `Id`, so the Philippines get 0, and each country is wrapped in
 * `CountryCodes`.
 */
const countries = [
  { COUNTRY: 'Philippines', COUNTRYCODE: '+63' },
  { COUNTRY: 'Singapore', COUNTRYCODE: '+65' },
  { COUNTRY: 'United Kingdom of Great Britain and Northern Ireland', COUNTRYCODE: '+44' },
].map((country, Id) => ({ CountryCodes: { Id, ...country } }))

/**
 * Descriptions and IDs are paired by position: `Home and living` gets 9. A fourth description
 * needs a fourth ID, because `as number` would hide the undefined from the compiler.
 */
const screen = live({
  CardNumber: '',
  CardName: '',
  Email: '',
  Amount: '',
  CountryCode: '+63',
  MobileNumber: '',
  Password: '',
  Questions: unanswered(),
  Categories: ['Food and dining', 'Home and living', 'Fashion'].map((DESCRIPTION, index) => ({
    DESCRIPTION,
    CATEGORY_ID: [5, 9, 2][index] as number,
    IS_SELECTED: false,
  })),
})
// On this page the form values take the place of the browser's own `window.screen`.
Object.assign(window, { screen })

/**
 * The class covers letters without accents, digits, space and hyphen. The hyphen stands last,
 * where it means itself and not a range.
 */
const nameOnCard = RestrictionOnInputField(/[a-zA-Z0-9 -]/, 12)
const address = limitInput(/[0-9a-zA-Z._@-]/, 50)

class FieldsScreen extends Screen('Test', 'Fields', {}, { guests: true }) {
  /**
   * Built by hand, with a small owner object as last argument: it reports that the screen has not
   * been left, and its `attempt` runs the call with nothing around it. The start value and the
   * answer are the same list.
   */
  GetCountryCodes = new Query({ List: countries }, async () => ({ List: countries }), {}, { hasLeft: () => false, attempt: run => run() })

  OnInitialize() {
    this.GetCountryCodes.reload()
  }
}

/**
 * Typing `@@` into the email field brings up its error state. The strength follows the password's
 * length in steps of four: empty gives no word, 1 to 4 characters `weak`, 5 to 8 `normal`, and
 * from 9 on `Math.min` holds it at `strong`.
 */
const Fields = view(FieldsScreen, ({ GetCountryCodes }) => (
  <Page title="Your details">
    <TextField label="Card number" inputMode="numeric" mask={input_card_number} {...bind(screen, 'CardNumber')} />
    <TextField label="Name on card" autoCapitalize="characters" mask={nameOnCard} {...bind(screen, 'CardName')} />
    <TextField
      label="Email"
      inputMode="email"
      autoComplete="username"
      mask={address}
      error={screen.Email.includes('@@') && 'Please check your email address.'}
      {...bind(screen, 'Email')}
    />
    <TextField label="Amount" inputMode="numeric" placeholder="0.00" mask={amount} {...bind(screen, 'Amount')} />
    <MobileField
      label="Mobile number"
      countryCode={{ list: GetCountryCodes, ...bind(screen, 'CountryCode') }}
      {...bind(screen, 'MobileNumber')}
    />
    <PasswordField
      holds="new password"
      label="New password"
      strength={strengthBar(['', 'weak', 'normal', 'strong'][Math.min(3, Math.ceil(screen.Password.length / 4))] as string)}
      {...bind(screen, 'Password')}
    />
    <QuestionPickers
      questions={questions}
      value={screen.Questions}
      onChange={(position, QId, answer) => {
        screen.Questions = withQuestion(screen.Questions, position, QId, answer)
      }}
    />
    <CategoryTicks
      value={screen.Categories}
      onChange={rows => {
        // The copy gives the live object an array of its own, apart from the one the control
        // passed.
        screen.Categories = [...rows]
      }}
    />
  </Page>
))

export const screens = { Fields }
