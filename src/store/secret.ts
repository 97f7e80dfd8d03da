/** Encrypts single values of the database. */

export const newKey = () => crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])

let loadKey: () => Promise<CryptoKey> = newKey
let key: Promise<CryptoKey> | undefined

/** Sets where the key is kept. Without this, a key lasts as long as the process. */
export function setKeySource(load: () => Promise<CryptoKey>): void {
  loadKey = load
}

function databaseKey(): Promise<CryptoKey> {
  // A locked phone may refuse its protected store. Try again next time.
  key ??= loadKey().catch(error => {
    key = undefined
    throw error
  })
  return key
}

export async function encrypt(text: string): Promise<string> {
  if (text === '') return ''
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const encrypted = new Uint8Array(
    await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await databaseKey(), new TextEncoder().encode(text)),
  )
  return btoa(String.fromCharCode(...iv, ...encrypted))
}

/** Returns the empty text if the value cannot be decrypted. */
export async function decrypt(encrypted: string): Promise<string> {
  if (encrypted === '') return ''
  try {
    const bytes = Uint8Array.from(atob(encrypted), character => character.charCodeAt(0))
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: bytes.subarray(0, 12) }, await databaseKey(), bytes.subarray(12))
    return new TextDecoder().decode(plain)
  } catch {
    return ''
  }
}
