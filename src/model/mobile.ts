/** Mobile numbers. Records and members write them with "+63", "63" or "0" in front, or with the code of another country. */

export const HOME_CODE = '+63'

/** The digits with the country code. A number without one is taken as Philippine. */
export function fullNumber(mobile: string): string {
  const digits = mobile.replace(/\D/g, '')
  return mobile.trim().startsWith('+') ? digits : digits.replace(/^0?(?=9\d{9}$)/, '63')
}

export const sameNumber = (one: string, other: string) => fullNumber(one) === fullNumber(other)

/** Splits a number into its country code and the rest. A number with an unknown code is left whole; "0" means none. */
export function splitMobile(mobile: string, countryCodes: readonly string[]): [code: string, national: string] {
  const home = /^(?:\+63|63|0)?(9\d{9}|)$/.exec(mobile)
  if (home) return [HOME_CODE, home[1] ?? '']
  const code = [HOME_CODE, ...countryCodes].find(code => mobile.startsWith(code)) ?? ''
  return [code, mobile.slice(code.length)]
}

/** In Italy, the Ivory Coast and the Congo, a zero at the start is a part of the number. */
const KEEPS_ZERO = ['+39', '+225', '+242']

/**
 * The whole number. In most countries a zero is dialled only without the country code: 050 1234567 is +971 50 1234567. A
 * `stored` number keeps its zero: the server compares it with the number that gets the codes.
 */
export function joinMobile(code: string, national: string, stored = ''): string {
  const whole = code + national
  return whole === stored || KEEPS_ZERO.includes(code) ? whole : code + national.replace(/^0/, '')
}
