/**
 * Encrypts single values of the database. The key is made on this phone, cannot be read out, and stays in
 * the web view's own key store.
 */

const STORE = 'keys'
let key: Promise<CryptoKey> | undefined

function requestResult<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

async function storedKey(): Promise<CryptoKey> {
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  if (typeof indexedDB === 'undefined') return fresh
  const opening = indexedDB.open('tavo-keys', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(STORE)
  const db = await requestResult(opening)
  try {
    const store = db.transaction(STORE, 'readwrite').objectStore(STORE)
    const stored: CryptoKey | undefined = await requestResult(store.get('database'))
    if (!stored) await requestResult(store.add(fresh, 'database'))
    return stored ?? fresh
  } finally {
    db.close()
  }
}

function databaseKey(): Promise<CryptoKey> {
  key ??= storedKey()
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
