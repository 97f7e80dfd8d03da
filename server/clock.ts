export interface Clock {
  /** The server's time as `2026-12-26 08:19:00`, moved by the given days and seconds. */
  now(days?: number, seconds?: number): string
  /** The server's date as `2026-12-26`, moved by the given days. */
  day(days?: number): string
}
