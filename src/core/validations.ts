import { HOME_CODE } from '@/model/mobile'
import { messagePopup, PopupRec } from '@/model/state'
import { GetPromptsMessage } from './prompts'

/** Form checks. Each returns its result and the popup to show. */

const WORD = "[a-z0-9!#$%&'*+/=?^_`{|}~-]+"
const LABEL = '[a-z0-9](?:[a-z0-9-]*[a-z0-9])?'
const ADDRESS = new RegExp(`^(?:${WORD}(?:\\.${WORD})*|"[^"]+")@(?:\\[\\d{1,3}(?:\\.\\d{1,3}){3}\\]|(?:${LABEL}\\.)+[a-z]{2,})$`, 'i')

export const isEmailAddress = (text: string) => ADDRESS.test(text)

/** The most characters of a login address. */
const LONGEST_LOGIN_ADDRESS = 50

/** Why this cannot be the address of an account. Empty if it can. */
export function loginAddressProblem(address: string): string {
  if (!isEmailAddress(address)) return 'Invalid email address.'
  return address.length > LONGEST_LOGIN_ADDRESS ? `Please use an email address with at most ${LONGEST_LOGIN_ADDRESS} characters.` : ''
}

/** Whether these digits can follow the country code. */
export const isMobileNumber = (countryCode: string, digits: string) => (countryCode === HOME_CODE ? /^9\d{9}$/ : /^\d{6,14}$/).test(digits)

const refusal = (Message: string) => messagePopup(Message, 2)

/** A new e-mail address, typed twice. */
export function CEMAIL_Validation(NewEmail: string, NewEmailConfirm: string) {
  const refuse = (Message: string) => ({ Popup: refusal(Message), Result: false })
  if (NewEmail === '' || NewEmailConfirm === '') return refuse('Please fill out the required fields.')
  if (NewEmail !== NewEmailConfirm) return refuse('The email addresses you entered do not match. Please try again.')
  const problem = loginAddressProblem(NewEmail)
  return problem ? refuse(problem) : { Popup: PopupRec(), Result: true }
}

/** Turns the server's code for a card in registration into a popup and the next step. */
export async function CARDVER_Validation(RequestCode: string) {
  const Result = { IsValid: false, Reload: false, ShowCardName: false, ContinueType: 0 }
  const question = async (prompt: number) =>
    PopupRec({ Hidden: false, Message: await GetPromptsMessage(prompt), Type: 'confirm', ConfirmText: 'CONTINUE' })
  switch (RequestCode) {
    case 'TAVOAPI-2047': // a personalised card
      return { Popup: await question(2047), Result: { ...Result, Reload: true, ShowCardName: true, ContinueType: 1 } }
    case 'TAVOAPI-2048': // a temporary card
      return { Popup: await question(2048), Result: { ...Result, Reload: true, ContinueType: 2 } }
    case 'TAVOAPI-2039': // a card to be exchanged first
      return { Popup: refusal(await GetPromptsMessage(2039)), Result }
    default:
      return { Popup: PopupRec(), Result: { ...Result, ShowCardName: true } }
  }
}

/** Card number and name, before they are sent. */
export async function REG1_Validation(CardNumberVar: string, ValidCardName: boolean) {
  const Result = { IsValid: false, ValidCardName: false, ValidCardNumber: false }
  const given = CardNumberVar !== '' && CardNumberVar !== '0'
  if (given && ValidCardName) return { Popup: PopupRec(), Result: { ...Result, IsValid: true } }
  return { Popup: refusal(await GetPromptsMessage(1)), Result: { ...Result, ValidCardNumber: given } }
}
