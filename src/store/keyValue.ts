/** Runs one request on a small IndexedDB store, for the few values that do not belong in the database. */
export function withStore<T>(name: string, request: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open(name)
    opening.onupgradeneeded = () => opening.result.createObjectStore('values')
    opening.onerror = () => reject(opening.error)
    opening.onsuccess = () => {
      const transaction = opening.result.transaction('values', 'readwrite')
      const sent = request(transaction.objectStore('values'))
      transaction.oncomplete = () => resolve(sent.result)
      transaction.onabort = () => reject(transaction.error)
      opening.result.close()
    }
  })
}
