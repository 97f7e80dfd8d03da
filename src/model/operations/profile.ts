/** The member's personal data. */
import { email, record, secret, text } from '@/model/fields'
import { memberService, operation } from '@/model/operation'

/** The same text always gives the same hash. The text may hold a card number or a birth date. */
export const GenHashCode_Lib = operation('GenHashCode_Lib', { Input_Param: secret() }, { HashCode: text() })

export const SocialEmailDetailsRec = record({
  SocialEmail: text(),
  SocialLink: text(), // 1 Facebook, 2 Google
})

/** The linked social accounts as JSON text: under "SocialEmailDetails" an object for one, otherwise an array. */
export const GetSocialEmail = memberService('GetSocialEmail', 'GetSocialEmail.dtd', 'GETSOCEML', { email: email() }, { Response: text() })
