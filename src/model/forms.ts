/**
 * The forms of a structure. They follow from it by one call each, so they are declared only where their name breaks
 * the rule.
 *
 * | form                  | is                         | made by                   |
 * | `CompanyRec`          | the structure              | `structure('Company', …)` |
 * | `CompanyList`         | a list of it               | `list(CompanyRec)`        |
 * | `CompanyRecord`       | `{ Company: CompanyRec }`  | `wrapper(CompanyRec)`     |
 * | `CompanyRecordList`   | a list of wrappers         | `wrapperList(CompanyRec)` |
 *
 * A plain record needs its name first: `wrapper(named('Popup', PopupRec))`.
 */
import { type Fields, list, type RecordType, record, type ValueOf, type Values } from './fields'

declare const TYPE_NAME: unique symbol

/**
 * A record type whose records the compiler refuses in a list or field of another such type, even if the fields are the
 * same. The mark exists only for the compiler, so it costs nothing on the phone.
 */
export type Distinct<N extends string, F extends Fields> = RecordType<F, Values<F> & { readonly [TYPE_NAME]?: N }>

/** A record type that knows its name, without the ending "Rec". */
export interface Structure<N extends string, F extends Fields> extends Distinct<N, F> {
  readonly typeName: N
}

export const structure = <N extends string, F extends Fields>(typeName: N, fields: F): Structure<N, F> =>
  Object.assign(record(fields), { typeName })

export const named = <N extends string, F extends Fields>(typeName: N, type: RecordType<F>) => structure(typeName, type.fields)

export const wrapper = <N extends string, F extends Fields>(of: Structure<N, F>) =>
  record({ [of.typeName]: of } as Record<N, Structure<N, F>>)

export const wrapperList = <N extends string, F extends Fields>(of: Structure<N, F>) => list(wrapper(of))

/** Makes a record that has only one field from the value of that field. Every wrapper is such a record. */
export function fromValue<F extends Fields>(type: RecordType<F>, value: ValueOf<F[keyof F]>): Values<F> {
  const [only, ...others] = type.all
  if (!only || others.length > 0) throw new TypeError('Only a record with one field can be made from a value.')
  return type({ [only[0]]: value } as Partial<Values<F>>)
}
