import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

/** Salts and hashes a password or a security answer. */
export function hashSecret(text: string): string {
  const salt = randomBytes(16).toString('base64url')
  return `${salt}.${scryptSync(text, salt, 32).toString('base64url')}`
}

export function matches(text: string, kept: string): boolean {
  const [salt = '', hash = ''] = kept.split('.')
  return timingSafeEqual(scryptSync(text, salt, 32), Buffer.from(hash, 'base64url'))
}

export function strengthOf(password: string): '' | 'weak' | 'normal' | 'strong' {
  if (password === '') return ''
  const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/].filter(kind => kind.test(password)).length
  if (password.length < 8 || kinds < 2) return 'weak'
  return kinds > 2 ? 'strong' : 'normal'
}

/** Why this cannot be a new password, or the empty text. */
export const passwordProblem = (password: string) =>
  ['', 'weak'].includes(strengthOf(password)) ? 'Please choose a password with at least 8 characters, letters and digits mixed.' : ''
