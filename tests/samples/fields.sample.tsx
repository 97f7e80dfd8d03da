import { live } from '@/runtime/live'
import { Screen } from '@/runtime/part'
import { bind, view } from '@/runtime/view'
import { CategoryTicks } from '@/ui/forms/CategoryTicks'
import { MobileField } from '@/ui/forms/MobileField'
import { amount, cardNumber, restrict } from '@/ui/forms/masks'
import { PasswordField } from '@/ui/forms/PasswordField'
import { QuestionPickers } from '@/ui/forms/QuestionPickers'
import { strengthBar } from '@/ui/forms/StrengthBar'
import { Choices } from '@/ui/kit/Choices'
import { Page } from '@/ui/kit/Page'
import { TextField } from '@/ui/kit/TextField'

/** Every field of the app on one page, bound to live values as a screen binds them. */

const questions = [
  { QRank: '', QId: '3', Question: 'What was the name of your first pet?' },
  { QRank: '', QId: '8', Question: 'In which city or municipality did your mother and your father meet each other?' },
  { QRank: '', QId: '11', Question: 'What is your favourite dish?' },
  { QRank: '', QId: '1', Question: 'Who was your best friend at school?' },
]
const countries = [
  { value: '+63', text: 'Philippines', note: '+63' },
  { value: '+65', text: 'Singapore', note: '+65' },
  { value: '+44', text: 'United Kingdom of Great Britain and Northern Ireland', note: '+44' },
]

const screen = live({
  CardNumber: '',
  CardName: '',
  Email: '',
  Amount: '',
  CountryCode: '+63',
  MobileNumber: '',
  ShowCountryCode: false,
  Password: '',
  Questions: [1, 2, 3].map(() => ({ questions, QId: '', answer: '' })),
  Categories: ['Food and dining', 'Home and living', 'Fashion'].map((DESCRIPTION, index) => ({
    DESCRIPTION,
    CATEGORY_ID: [5, 9, 2][index] as number,
    IS_SELECTED: false,
  })),
})
Object.assign(window, { screen })

const nameOnCard = restrict(/[a-zA-Z0-9 -]/, 12, 'capitals')
const address = restrict(/[0-9a-zA-Z._@-]/, 50)

const Fields = view(Screen('Test', 'Fields', {}, { guests: true }), () => (
  <Page title="Your details">
    <TextField label="Card number" inputMode="numeric" mask={cardNumber} {...bind(screen, 'CardNumber')} />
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
      countryCode={screen.CountryCode}
      onTapCountryCode={() => {
        screen.ShowCountryCode = true
      }}
      {...bind(screen, 'MobileNumber')}
    />
    {screen.ShowCountryCode && (
      <Choices
        title="Country code"
        choices={countries}
        value={screen.CountryCode}
        onChange={code => {
          screen.CountryCode = code
          screen.ShowCountryCode = false
        }}
        onClose={() => {
          screen.ShowCountryCode = false
        }}
      />
    )}
    <PasswordField
      holds="new password"
      label="New password"
      strength={strengthBar(['', 'weak', 'normal', 'strong'][Math.min(3, Math.ceil(screen.Password.length / 4))] as string)}
      {...bind(screen, 'Password')}
    />
    <QuestionPickers
      value={screen.Questions}
      onChange={(position, QId, answer) => {
        screen.Questions = screen.Questions.map((chosen, index) => (index === position - 1 ? { ...chosen, QId, answer } : chosen))
      }}
    />
    <CategoryTicks
      value={screen.Categories}
      onChange={rows => {
        screen.Categories = [...rows]
      }}
    />
  </Page>
))

export const screens = { Fields }
