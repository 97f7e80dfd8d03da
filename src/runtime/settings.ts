/** What differs between installations, and the limits that the programme has set. */
export const settings = {
  /** The application server's address; empty where it also serves the app. */
  server: import.meta.env.VITE_SERVER ?? '',
  /** Sends the catalogue's requests through the phone's HTTP client too. For a server without CORS; the page stutters a little. */
  nativePulls: import.meta.env.VITE_NATIVE_PULLS === 'true',
  /** Origins beside the server's whose pages a link may show inside the app. */
  trustedOrigins: String(import.meta.env.VITE_TRUSTED_ORIGINS ?? '')
    .split(',')
    .filter(Boolean),
  /** Used until the server has sent the push service's application id. */
  PushAppId: import.meta.env.VITE_PUSH_APP_ID ?? '',
  GoogleClientId: import.meta.env.VITE_GOOGLE_CLIENT_ID ?? '',
  GoogleIosClientId: import.meta.env.VITE_GOOGLE_IOS_CLIENT_ID ?? '',
  FacebookAppId: import.meta.env.VITE_FACEBOOK_APP_ID ?? '',
  FacebookClientToken: import.meta.env.VITE_FACEBOOK_CLIENT_TOKEN ?? '',
  /** How long a server call may take, in milliseconds. */
  callTimeout: 120_000,
  /** How long the virtual card waits for its code before it asks again, in milliseconds. */
  cardCodeTimeout: 4000,
  /** How long a member at the till waits for each call about a perk, in milliseconds. */
  tillTimeout: 10_000,
  /** The programme's website. */
  website: import.meta.env.VITE_WEBSITE ?? 'https://tavo.example',
  /** The sender address for mails. */
  MailSenderAddress: import.meta.env.VITE_MAIL_SENDER ?? '',
  /** Receives the inquiries about a journey's reward. */
  FeedbackMailbox: import.meta.env.VITE_FEEDBACK_MAILBOX ?? 'feedback@orla.example',
  /** The enrolment page of the airline partner. The local server has a sample one. */
  PartnerEnrolmentUrl:
    import.meta.env.VITE_PARTNER_ENROLMENT_URL ?? `${import.meta.env.VITE_SERVER || globalThis.location?.origin}/Enrollment`,
  /** The names in the terms of an inquiry. */
  CompanyName: import.meta.env.VITE_COMPANY_NAME ?? 'Orla Retail, Inc.',
  ProgrammeName: import.meta.env.VITE_PROGRAMME_NAME ?? 'Orla Merit',
  /** The PIN that the member service requires with a points transfer. */
  PointsTransferPin: import.meta.env.VITE_POINTS_TRANSFER_PIN ?? '',
  /** The limits for wrong codes, resends and wrong answers. */
  WrongAnswerMaxAllowable: 3,
  ResendMaxAttempt: 3,
  MaxErrorCount: 3,
}

export const serverOrigin = () => settings.server || (globalThis.location?.origin ?? '')
