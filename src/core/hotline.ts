/** Ends the messages in which only the hotline can help. */
export const HOTLINE_TEXT =
  'For questions and concerns, please call the Orla Merit hotline at: 555-0142/555-0187 (for Metro Manila), 1-800-10-555-0142/1-800-8-555-0187 (for areas outside Metro Manila), 0900-555-0111 (Globe), 0900-555-0122 (Smart), or 0900-555-0133 (Sun). Thank you.'
