import { createCipheriv, createDecipheriv, createHmac, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

/** Salts and hashes a password or a security answer. */
export function hashSecret(text: string): string {
  const salt = randomBytes(16).toString('base64url')
  return `${salt}.${scryptSync(text, salt, 32).toString('base64url')}`
}

export function matches(text: string, kept: string): boolean {
  const [salt = '', hash = ''] = kept.split('.')
  return timingSafeEqual(scryptSync(text, salt, 32), Buffer.from(hash, 'base64url'))
}

/** Letter case and surrounding blanks do not count in a security answer. */
export const normalAnswer = (text: string) => text.trim().toLowerCase()

export function strengthOf(password: string): '' | 'weak' | 'normal' | 'strong' {
  if (password === '') return ''
  const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/].filter(kind => kind.test(password)).length
  if (password.length < 8 || kinds < 2) return 'weak'
  return kinds > 2 ? 'strong' : 'normal'
}

/** Why this cannot be a new password, or the empty text. */
export const passwordProblem = (password: string) =>
  ['', 'weak'].includes(strengthOf(password)) ? 'Please choose a password with at least 8 characters, letters and digits mixed.' : ''

// ---- Encryption

const key = randomBytes(32)
const METHOD = 'aes-256-gcm'

export function encrypt(text: string): string {
  const start = randomBytes(12)
  const cipher = createCipheriv(METHOD, key, start)
  return Buffer.concat([start, cipher.update(text, 'utf8'), cipher.final(), cipher.getAuthTag()]).toString('base64url')
}

/** Text that was not encrypted is returned unchanged. */
export function decrypt(text: string): string {
  const bytes = Buffer.from(text, 'base64url')
  try {
    const cipher = createDecipheriv(METHOD, key, bytes.subarray(0, 12)).setAuthTag(bytes.subarray(-16))
    return cipher.update(bytes.subarray(12, -16), undefined, 'utf8') + cipher.final('utf8')
  } catch {
    return text
  }
}

export const signature = (text: string) => createHmac('sha256', key).update(text).digest('base64url')
