type Faq = readonly [order: number, question: string, answer: string]

/** In the order in which they were written. The app sorts them. */
const written: readonly Faq[] = [
  [
    2,
    'Can I use my card without a signal?',
    '<p>Yes. Your virtual card is stored on your phone, so you can show it at the till without a connection.</p>',
  ],
  [
    1,
    'How do I earn points?',
    '<p>Show your card, or the virtual card in this app, <b>before you pay</b> at any Orla store. The points are on your card 7 to 10 working days later.</p>',
  ],
  [
    4,
    'I lost my card. What should I do?',
    '<ol><li>Open <b>Account</b> and choose the card.</li><li>Block it, so that nobody can spend your points.</li><li>Get a new card at any customer service counter. Please bring a valid ID.</li></ol>',
  ],
  [
    3,
    'Can I move points to another card?',
    '<p>Yes, from an active card of your own to any other active card. A transfer cannot be undone, so please check the card number.</p>',
  ],
  [
    7,
    'What is a TAVO Journey?',
    '<p>A promotion in which you collect stamps. Each purchase above the minimum amount takes you one stop further, and the last stop earns a reward.</p>',
  ],
  [
    5,
    'When can I renew my card?',
    '<p>From three months before it expires, in this app or at any Orla store. Your points stay on the card.</p>',
  ],
  [
    6,
    'How do coupons, offers and perks differ?',
    '<ul><li><b>Coupons</b> give you a discount when you show them at the till.</li><li><b>Offers</b> are promotions that run in the stores.</li><li><b>Perks</b> are treats from our partners. The cashier confirms them with a merchant code.</li></ul>',
  ],
  [
    8,
    'I did not get my one-time password.',
    '<p>Check that your phone has a signal, then ask for a new code. If your mobile number has changed, please call our hotline.</p>',
  ],
]

export const faqs = written.map(([FAQ_ORDER, FAQ_TITLE, FAQ_CONTENT], at) => ({
  FAQ_ID: String(at + 1),
  FAQ_TITLE,
  FAQ_CONTENT,
  FAQ_ORDER,
  STATUS: 'Active',
}))
