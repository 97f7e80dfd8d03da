/** The hotlines, as messages and mails name them. The contact page gets its numbers from the server. */

/** Ends the messages in which only the hotline can help. */
export const HOTLINE_TEXT =
  'For questions and concerns, please call the Orla Merit hotline at: 555-0142/555-0187 (for Metro Manila), 1-800-10-555-0142/1-800-8-555-0187 (for areas outside Metro Manila), 0900-555-0111 (Globe), 0900-555-0122 (Smart), or 0900-555-0133 (Sun). Thank you.'

/** The list of numbers in a mail, as markup. The server fills the tags. */
export const HOTLINE_NUMBERS = `<br/>${[1, 2, 3].map(number => `<li><#TAVOINQUIRY${number}#></li>`).join('')}<br/>`

/** For the partner bank's cards. */
export const CORVAN_HOTLINE =
  'Please call the Corvan Rewards Hotline at 555-0199 (Metro Manila) or the toll-free number at 1-800-10-555-0199 to update your Corvan Rewards or Corvan Mastercard issued TAVO membership details'
