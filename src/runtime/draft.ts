import { memberVersion } from './member'

/**
 * Entries that a member has not sent yet, while they are on another screen. They stay in memory, and only for the same
 * member. Never keep a password here.
 */
export class Draft<T> {
  private kept: { readonly member: number; readonly entries: T } | undefined

  keep(entries: T): void {
    this.kept = { member: memberVersion(), entries }
  }

  get(): T | undefined {
    return this.kept?.member === memberVersion() ? this.kept.entries : undefined
  }

  end(): void {
    this.kept = undefined
  }
}
