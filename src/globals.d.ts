/** Set while building: true in a build for phones (`npm run phone`), false in the one for browsers. */
declare const PHONE_BUILD: boolean

/** TypeScript declares these only for workers. */
interface FileSystemFileHandle {
  createSyncAccessHandle(): Promise<{ truncate(size: number): void; write(bytes: Uint8Array): number; close(): void }>
}
