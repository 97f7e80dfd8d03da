/** What differs between installations, and the limits that the programme has set. */
export const settings = {
  /** The application server's address; empty where it also serves the app. */
  server: import.meta.env.VITE_SERVER ?? '',
  /** How long a server call may take, in milliseconds. */
  callTimeout: 120_000,
  /** How long the virtual card waits for its code, in milliseconds. */
  cardCodeTimeout: 4000,
  /** The sender address for mails. */
  MailSenderAddress: import.meta.env.VITE_MAIL_SENDER ?? '',
  /** The PIN that the member service requires with a points transfer. */
  PointsTransferPin: import.meta.env.VITE_POINTS_TRANSFER_PIN ?? '',
  /** The limits for wrong codes, resends and wrong answers. */
  WrongAnswerMaxAllowable: 3,
  ResendMaxAttempt: 3,
  MaxErrorCount: 3,
}
