/** The member service sends one item as an object, and several as an array. The app reads both forms with `parseOneOrMany`. */
import { list } from '@/model/fields'
import { named, structure } from '@/model/forms'
import { RequestDetailsRec, SocialEmailDetailsRec } from '@/model/operations/profile'

export const SocialEmailDetailsItemRec = named('SocialEmailDetailsItem', SocialEmailDetailsRec)
export const EmailDetailsSingleRec = structure('EmailDetailsSingle', { SocialEmailDetails: SocialEmailDetailsRec })
export const EmailDetailsMultipleRec = structure('EmailDetailsMultiple', { SocialEmailDetails: list(SocialEmailDetailsItemRec) })

export const RequestDetailsItemRec = named('RequestDetailsItem', RequestDetailsRec)
export const UpdateDetailsSingleRec = structure('UpdateDetailsSingle', { RequestDetails: RequestDetailsRec })
export const UpdateDetailsMultipleRec = structure('UpdateDetailsMultiple', { RequestDetails: list(RequestDetailsItemRec) })
