/** What differs between installations, and the limits that the programme has set. */
export const settings = {
  /** The application server's address; empty where it also serves the app. */
  server: import.meta.env.VITE_SERVER ?? '',
  /** How long a server call may take, in milliseconds. */
  callTimeout: 120_000,
  /** How long somebody at a till waits for the code of the virtual card. */
  tillPatience: 4000,
  /** Where the mails that the app has sent come from. */
  MailSenderAddress: import.meta.env.VITE_MAIL_SENDER ?? '',
  /** What the member service wants to see with a transfer of points. */
  PointsTransferPin: import.meta.env.VITE_POINTS_TRANSFER_PIN ?? '',
  /** So many wrong codes, further codes and wrong answers are allowed. */
  WrongAnswerMaxAllowable: 3,
  ResendMaxAttempt: 3,
  MaxErrorCount: 3,
}
