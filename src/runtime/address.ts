import type { Field } from '@/model/fields'
import type { AnyPart } from './instance'
import { serverOrigin } from './settings'

const MODULE_PATH = '/RiROZAd2/'

interface Link {
  readonly name: string
  readonly parameters: URLSearchParams
}

/** Splits `/RiROZAd2/Coupons?Param_CouponId=7` into the screen's name and the parameters. */
export function parseAddress(address: string): Link {
  const { pathname, searchParams } = new URL(address, 'http://app')
  return { name: pathname.slice(pathname.startsWith(MODULE_PATH) ? MODULE_PATH.length : 1), parameters: searchParams }
}

/** The screen that an address names: `/RiROZAd2/Coupons?...`, alone or after the app's scheme or the server's origin. */
export function linkTo(address: string): Link | undefined {
  const origin = serverOrigin()
  const path = address.startsWith(`${origin}/`) ? address.slice(origin.length) : address.replace(/^[a-z][a-z0-9+.-]*:\//i, '')
  return path.startsWith(MODULE_PATH) ? parseAddress(path) : undefined
}

/** Makes a relative address point to the server. On a phone it would point into the app's own files. */
export function onServer(address: string): string {
  if (address === '' || /^([a-z][a-z0-9+.-]*:|\/\/)/i.test(address)) return address
  return serverOrigin() + (address.startsWith('/') ? '' : MODULE_PATH) + address
}

function readValue(field: Field, text: string): unknown {
  if (field.kind === 'Boolean') return text.toLowerCase() === 'true' || text === '1'
  if (typeof field.initial !== 'number') return text
  return Number.isSafeInteger(Number(text)) || field.kind === 'Decimal' ? Number(text) || 0 : 0
}

/** The inputs that a link brings. Anybody can write a link, so only those count that the screen allows. */
export function inputsFromLink({ inputs, options }: AnyPart, parameters = new URLSearchParams()): Record<string, unknown> {
  const allowed = inputs.all.filter(([name, field]) => options.linkInputs?.includes(name) && !field.secret && parameters.has(name))
  return Object.fromEntries(allowed.map(([name, field]) => [name, readValue(field, parameters.get(name) as string)]))
}

export function addressOf(name: string, inputs: Record<string, unknown> = {}): string {
  const query = new URLSearchParams(inputs as Record<string, string>).toString()
  return MODULE_PATH + name + (query && `?${query}`)
}
