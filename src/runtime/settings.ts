/** What differs between installations, and the limits that the programme has set. */
export const settings = {
  /** The application server's address; empty where it also serves the app. */
  server: import.meta.env.VITE_SERVER ?? '',
  /** How long a server call may take, in milliseconds. */
  callTimeout: 120_000,
}
