/** The member's personal data. */
import { email, integer, longInteger, type Rec, record, secret, text } from '@/model/fields'
import { dataSet, memberService, operation } from '@/model/operation'
import { countryCodes } from './registration'

/** The same text always gives the same hash. The text may hold a card number or a birth date. */
export const GenHashCode_Lib = operation('GenHashCode_Lib', { Input_Param: secret() }, { HashCode: text() })

export const SocialEmailDetailsRec = record({
  SocialEmail: text(),
  SocialLink: text(), // 1 Facebook, 2 Google
})

/** The linked social accounts as JSON text: under "SocialEmailDetails" an object for one, otherwise an array. */
export const GetSocialEmail = memberService('GetSocialEmail', 'GetSocialEmail.dtd', 'GETSOCEML', { email: email() }, { Response: text() })

// ---- Requests to change personal data

/** `Fields`, `Previous` and `New` are lists joined by ";". The fields are columns of `LocalUserInfoForUpdate`. */
export const RequestDetailsRec = record({
  CardNumber: text(),
  Fields: text(),
  Previous: text(),
  New: text(),
  Status: text(),
  DateTime: text(),
})
export type RequestDetailsRec = Rec<typeof RequestDetailsRec>

/** The `Status` of a request that the programme has not decided yet. */
export const PENDING = 'Pending'

/** The member's earlier requests as JSON text: under "RequestDetails" an object for one, otherwise an array. */
export const RequestUpdateStatusNew = memberService(
  'RequestUpdateStatusNew',
  'RequestUpdateStatus.dtd',
  'REQSTAT',
  { emailadd: text() },
  { Response: text() },
)

// ---- Lists for the form

const PLACE = 'AccountPage/UpdateProfile'

const CountryRec = record({ Id: integer(), Label: text() })
const ProvinceRec = record({ Id: longInteger(), ProvinceCode: integer(), ProvinceDescription: text() })
const CityRec = record({ Id: longInteger(), Province: text(), CityDescription: text() })
const ZipCodeRec = record({ Id: longInteger(), Province: text(), ZipCode: integer(), CityDescription: text() })

/** The label for any country that is not listed. Such an address has no province, city or zip code from the lists. */
export const OTHER_COUNTRY = 'Others'

export const ProfileCountryCodes = countryCodes(PLACE)
export const GetCountry = dataSet(PLACE, 'GetCountry', record({ Country: CountryRec }))
export const GetProvinces = dataSet(PLACE, 'GetProvinces', record({ Province: ProvinceRec }))
export const GetCities = dataSet(PLACE, 'GetCities', record({ City: CityRec }), { InputProvince: text() })
/** The province is sent too, because towns in different provinces can have the same name. */
export const GetZipCodes = dataSet(PLACE, 'GetZipCodes', record({ ZipCode: ZipCodeRec }), {
  InputProvince: text(),
  InputMunicipality: text(),
})

/** The address of a card's personal-data document, a PDF. It takes `InCardno` and `InDOB`. */
export const DOCUMENT_PATH = '/RiROZAd2/rest/Generate/GeneratePDF'
