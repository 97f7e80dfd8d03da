/** Rows of the application server's own tables. */
import { binaryData, boolean, date, integer, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes rows of lookup tables and a few related ones. The common columns sit in `lookup` and
 * are spread into each structure that needs them, so marking or retyping one here changes all of
 * those at once. Three structures below list their own columns because theirs differ.
 */
const lookup = { Id: mandatory(integer()), Label: mandatory(text()), Order: mandatory(integer()), Is_Active: mandatory(boolean()) }

/**
 * The spread makes a new field record for each structure, but the field definitions inside it are
 * shared.
 */
export const TavoAccountsRec = structure('TavoAccounts', { ...lookup })

export const CardBinRec = structure('CardBin', { ...lookup })

export const TavoCardsRec = structure('TavoCards', {
  ...lookup,
  CardNumber: text(),
  CardExpirty: text(),
  CardType: text(),
  CardHolder: text(),
})

export const SettingsInquiryRec = structure('SettingsInquiry', { ...lookup, Value: mandatory(text()) })

export const SecurityQuestionsRec = structure('SecurityQuestions', { ...lookup, ValidationParameterId: integer() })

export const ImageCardTemplatesRec = structure('ImageCardTemplates', { ...lookup, Image: binaryData(), FileName: text(), FileType: text() })

/**
 * Cannot spread `lookup`: it has an id and an order, but no `Label` or `Is_Active`.
 */
export const ValidationParametersRec = structure('ValidationParameters', {
  Id: mandatory(integer()),
  Message: mandatory(text()),
  Code: text(),
  Link: text(),
  Order: mandatory(integer()),
  ModuleType: mandatory(text()),
})

/**
 * The id is a long integer and `Label` is not mandatory, so `lookup` would be both too narrow and
 * too strict here.
 */
export const CivilStatusRec = structure('CivilStatus', { Id: mandatory(longInteger()), Label: text() })

export const PerksRec = structure('Perks', {
  Id: mandatory(longInteger()),
  Image: text(),
  Title: mandatory(text()),
  Mechanics: mandatory(text()),
  Company: mandatory(text()),
  IsRedeemed: boolean(),
  RedeemedDate: date(),
})
