/** The steps from a card without an account to an account. */
import { CountryCodesRecord } from '@/model/content'
import { dataSet } from '@/model/operation'

/** Every screen with a mobile number has its own list: `countryCodes('Flow/Screen')`. The server's side is `answerCountryCodes`. */
export const countryCodes = (place: string) => dataSet(place, 'GetCountryCodes', CountryCodesRecord)
