/** Messages that several forms show. */

export const TERMS_NOT_AGREED = 'Please agree to the Membership Terms & Conditions and Privacy Policy.'
export const PASSWORDS_DIFFER = 'The new passwords do not match. Please try again.'
