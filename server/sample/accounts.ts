/** The accounts that a new server knows. All have the same password. */
export const PASSWORD = 'Orla-2026'

export const accounts = [
  { email: 'ana@example.com', about: 'one regular card, nothing left to ask at sign-in' },
  { email: 'ben@example.com', about: 'a regular, a premium, an expired and a blocked card, linked to a Google account' },
  { email: 'carla@example.com', about: 'first sign-in: every step asks' },
  { email: 'dan@example.com', about: 'password expired' },
  { email: 'eva@example.com', about: 'blocked account' },
]
