import { answer } from '@server/dispatch'
import { about, privacyPolicy, terms } from '@server/settings/pages'
import { GetAbout, GetPrivacyPolicy, GetTerms } from '@/model/operations/settings'

const page = (GEN_SET_ID: string, TYPE: string, CONTENT: string) => ({
  Response: { ResponseCode: 101, ResponseMessage: 'Success', ResponseData: { GEN_SET_ID, TYPE, CONTENT } },
})

export const answers = [
  answer(GetAbout, () => page('1', 'ABOUT', about)),
  answer(GetPrivacyPolicy, () => page('2', 'PRIVACY', privacyPolicy)),
  // The sample data has the same terms for every kind of agreement.
  answer(GetTerms, () => page('3', 'TERMS', terms)),
]
