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

/** A record type that knows its name, without the ending "Rec". The name tells types of the same shape apart. */
export interface Structure<N extends string, F extends Fields> extends RecordType<F> {
  readonly typeName: N
}

export const structure = <N extends string, F extends Fields>(typeName: N, fields: F): Structure<N, F> =>
  Object.assign(record(fields), { typeName })

export const named = <N extends string, F extends Fields>(typeName: N, type: RecordType<F>) => structure(typeName, type.fields)

export const wrapper = <N extends string, F extends Fields>(of: Structure<N, F>) =>
  record({ [of.typeName]: of as RecordType<F> } as Record<N, RecordType<F>>)

export const wrapperList = <N extends string, F extends Fields>(of: Structure<N, F>) => list(wrapper(of))

/** Makes a record that has only one field from the value of that field. Every wrapper is such a record. */
export function fromValue<F extends Fields>(type: RecordType<F>, value: ValueOf<F[keyof F]>): Values<F> {
  const [only, ...others] = type.all
  if (!only || others.length > 0) throw new TypeError('Only a record with one field can be made from a value.')
  return type({ [only[0]]: value } as Partial<Values<F>>)
}
