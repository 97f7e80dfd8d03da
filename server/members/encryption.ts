import { createCipheriv, createDecipheriv, createHmac, randomBytes } from 'node:crypto'

/** Encrypts and signs texts that the app only passes on. The key is new at every start of the server. */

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
