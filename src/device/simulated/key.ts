import { withStore } from '@/store/keyValue'
import { newKey } from '@/store/secret'

const STORE = 'tavo-key'

/** A key that scripts cannot read out, kept in the browser's own store. */
export async function storedKey(): Promise<CryptoKey> {
  const stored = await withStore<CryptoKey | undefined>(STORE, store => store.get('database'))
  if (stored) return stored
  const fresh = await newKey()
  await withStore(STORE, store => store.add(fresh, 'database'))
  return fresh
}
