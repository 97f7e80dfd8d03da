import { observer } from 'mobx-react-lite'
import { createRoot } from 'react-dom/client'
import { live } from '../../src/runtime/live'
import { CategoryTicks } from '../../src/ui/forms/CategoryTicks'
import { Choices } from '../../src/ui/forms/Choices'
import { MobileField } from '../../src/ui/forms/MobileField'
import { amount, cardNumber, restrict } from '../../src/ui/forms/masks'
import { PasswordField } from '../../src/ui/forms/PasswordField'
import { QuestionPickers } from '../../src/ui/forms/QuestionPickers'
import { strengthBar } from '../../src/ui/forms/StrengthBar'
import { TextField } from '../../src/ui/forms/TextField'
import '../../src/ui/theme.css'
import './page.css'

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

const Page = observer(() => (
  <main className="fields">
    <h1>Your details</h1>
    <TextField
      label="Card number"
      inputMode="numeric"
      mask={cardNumber}
      value={screen.CardNumber}
      onChange={text => {
        screen.CardNumber = text
      }}
    />
    <TextField
      label="Name on card"
      autoCapitalize="characters"
      mask={nameOnCard}
      value={screen.CardName}
      onChange={text => {
        screen.CardName = text
      }}
    />
    <TextField
      label="Email"
      inputMode="email"
      autoComplete="username"
      mask={address}
      error={screen.Email.includes('@@') && 'Please check your email address.'}
      value={screen.Email}
      onChange={text => {
        screen.Email = text
      }}
    />
    <TextField
      label="Amount"
      inputMode="numeric"
      placeholder="0.00"
      mask={amount}
      value={screen.Amount}
      onChange={text => {
        screen.Amount = text
      }}
    />
    <MobileField
      label="Mobile number"
      countryCode={screen.CountryCode}
      onTapCountryCode={() => {
        screen.ShowCountryCode = true
      }}
      value={screen.MobileNumber}
      onChange={text => {
        screen.MobileNumber = text
      }}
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
      value={screen.Password}
      onChange={text => {
        screen.Password = text
      }}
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
  </main>
))

createRoot(document.getElementById('app') as HTMLElement).render(<Page />)
