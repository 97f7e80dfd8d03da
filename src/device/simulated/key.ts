import { newKey } from '@/store/secret'

const STORE = 'keys'

function resultOf<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

/** A key that scripts cannot read out, kept in the browser's own store. */
export async function storedKey(): Promise<CryptoKey> {
  const fresh = await newKey()
  const opening = indexedDB.open('tavo-keys', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(STORE)
  const db = await resultOf(opening)
  try {
    const store = db.transaction(STORE, 'readwrite').objectStore(STORE)
    const stored: CryptoKey | undefined = await resultOf(store.get('database'))
    if (!stored) await resultOf(store.add(fresh, 'database'))
    return stored ?? fresh
  } finally {
    db.close()
  }
}
