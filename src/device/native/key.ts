import { SecureStorage } from '@aparajita/capacitor-secure-storage'
import { base64ToBytes, bytesToBase64 } from '@/model/json'

const NAME = 'database-key'

/** The key is kept in the phone's keychain or key store. */
export async function storedKey(): Promise<CryptoKey> {
  const stored = await SecureStorage.getItem(NAME)
  const key = stored ?? bytesToBase64(crypto.getRandomValues(new Uint8Array(32)))
  if (!stored) await SecureStorage.setItem(NAME, key)
  return crypto.subtle.importKey('raw', base64ToBytes(key) as Uint8Array<ArrayBuffer>, 'AES-GCM', false, ['encrypt', 'decrypt'])
}
