/**
 * The sample perks: shop, headline, second line, minimum purchase in pesos, first and last day counted from today, how
 * often members have redeemed it, marks, and the text on a line of its own. The marks:
 *
 * - popular, recommended: shown first, and among the recommended ones of its category
 * - prestige: for premium cards only
 * - regular, premium: targeted at the holders of such a card; nobody else gets it
 */
export const perkFacts = `
Kapeng Umaga        | Your second coffee is free       | On weekdays, until ten        | 150   | -21..40 | 412 | popular recommended
  Start the day with a cup from us. Any size, any milk, as long as you order two.
Tinapay Lane        | A free ensaymada                 | With any breakfast set        | 220   | -14..25 | 268 | popular
  Soft, buttery and buried in cheese. Ask for it warm.
Sabaw Sundays       | Bottomless broth                 | All day on rainy days         | 320   | -30..60 | 187 | recommended
  If it rains outside, we refill your bowl until you give up.
Nonna Pilar         | Pizza for two at ₱349            | Monday to Thursday            | 349   | -9..18  | 231 | popular recommended
  Thin crust, wood fire, and two forks if you insist.
Halo Hello          | An extra topping of your choice  | On every large bowl           | 165   | -12..33 | 96  |
  Purple yam, sweet beans or another scoop. Nobody has ever regretted the scoop.
Ihaw Yard           | Free rice and iced tea           | With every grill plate        | 260   | -5..21  | 154 | recommended
  You bring the appetite, we take care of everything around the meat.
Nonna Pilar         | A glass on the house             | With any main course          | 650   | -8..28  | 58  | prestige
  Our cellar opens for Vadidevi members. The chef pours what suits your plate.
Perlas Nail Bar     | 30% off manicures                | Tuesdays and Wednesdays       | 380   | -17..22 | 173 | popular recommended
  Forty shades, one steady hand, and a massage chair while you dry.
Buhok Studio        | A free hair treatment            | With any haircut              | 550   | -7..30  | 142 | recommended
  Ten warm minutes under the steamer, for hair that has seen too much sun.
Marikit Skin Clinic | A skin check with our doctor     | Free with your first visit      | 900   | -20..45 | 64  |
  Fifteen minutes, a bright lamp and a straight answer.
Tatag Gym           | Bring a friend to the gym        | Every Friday                  | 0     | -3..52  | 205 | popular
  One pass, two people. Towels, lockers and sore legs are included.
Takbo Lab           | Your stride on video             | Free with running shoes       | 2500  | -11..17 | 41  |
  See how your feet land, and leave with the shoes that forgive it.
Lunas Clinic        | 15% off laboratory tests         | No appointment until nine     | 800   | -26..38 | 119 | recommended
  Arrive hungry, leave with a coffee voucher and no more questions.
Hilot Haven         | Twenty more minutes of massage   | Added to any hour             | 950   | -6..27  | 98  | recommended
  For the shoulder that you have been meaning to mention.
Berde Apothecary    | A free tea for the week          | With any purchase over ₱500   | 500   | -15..20 | 77  |
  Seven sachets, one for every evening: ginger, lemongrass, pandan and four surprises.
Hilot Haven         | Sunrise yoga, then breakfast     | Saturdays on the roof deck    | 700   | -4..31  | 33  | prestige recommended
  An hour of quiet above the city, with fruit, eggs and a view to follow.
Sine Orla           | Free popcorn for the second seat | Monday to Wednesday           | 320   | -10..35 | 389 | popular recommended
  Buy two tickets, and the large tub that you were going to share is ours to give.
Himig Hall          | Front rows at back-row prices    | For the Friday folk nights    | 600   | -13..16 | 88  | recommended
  Close enough to see the strings. Doors open at seven.
Pixel Pier          | One more hour of arcade games    | When you pay for two          | 300   | -2..29  | 246 | popular
  The high score will not beat itself.
Laro Planet         | A birthday crown and free play   | For the child of the day      | 0     | -28..50 | 131 | recommended
  Bring a proof of birthday and a handful of friends. We have the slide.
Munti Toys          | Free gift wrapping               | With a card written for you   | 350   | -16..24 | 52  |
  You choose the toy, we fold the corners. Ready in five minutes.
Layag Island Tours  | A free kayak on the island       | With any boat tour            | 1500  | -9..42  | 74  | recommended
  Paddle out while the others are still looking for their sunscreen.
Casa Alon Resort    | Late check-out by the beach      | Until four in the afternoon   | 4200  | -19..48 | 109 | popular
  One more swim, one more nap, and only then the drive home.
Casa Alon Resort    | A sunset dinner for two          | When you stay two nights      | 9500  | -6..36  | 27  | prestige recommended
  A table on the sand, four courses, and a waiter who knows when to leave.
Signal Nine         | A free screen protector          | Fitted while you wait         | 400   | -12..26 | 322 | popular recommended
  No bubbles, no dust, no charge. It takes three minutes.
Kable Corner        | A spare phone cable              | With any charger              | 690   | -23..19 | 95  |
  One for the desk, one for the bag, and none to look for.
Byte Street         | Free laptop set-up               | Files, mail and printer       | 15000 | -8..32  | 68  | recommended
  We move everything over from the old one. You only have to choose the wallpaper.
Tunog Audio         | Headphones on trial for a week   | Bring them back, or do not    | 3000  | -5..23  | 46  | recommended
  Take them on your own commute, with your own music.
Byte Street         | 20% off memory upgrades          | Fitted the same day           | 1800  | -17..11 | 39  |
  The cheapest way to a new computer is the one you have.
Tunog Audio         | A listening room of your own     | One evening, two armchairs    | 0     | -3..27  | 12  | prestige
  Bring your five favourite records. We bring the amplifier that they deserve.
Kable Corner        | Trade in three old phones        | And get ₱500 for your next    | 2000  | -14..44 | 61  | popular
  Empty the drawer. We wipe and recycle every one of them.
Signal Nine         | A camera lesson for your phone   | Saturdays at three            | 0     | -1..15  | 23  |
  One hour on light, distance and why grandmother is always blurred.
Kapeng Umaga        | Your usual, on us                | Because you come so often     | 0     | -2..10  | 0   | regular
  We noticed. One cup of whatever you always have.
Sine Orla           | A movie ticket for your birthday | Valid all month               | 0     | -6..24  | 0   | regular
  Any film, any seat that is still free. Candles are not allowed inside.
Marikit Skin Clinic | A private consultation           | With our senior dermatologist | 0     | -4..30  | 0   | premium
  Half an hour reserved for you, with a plan to take home.
Tunog Audio         | Your speakers, tuned at home     | Once a year, by appointment   | 0     | -9..45  | 0   | premium
  Our engineer listens to your room and moves nothing that you love.
`

/**
 * Flash deals by kind, with the same columns, but the hours until their end in place of the days, and "73 of 120" where
 * there are only so many. One that ends after 0 hours has ended today.
 */
export const flashDealFacts = {
  1: `
Kapeng Umaga        | Iced latte at ₱49                | Until tonight or the last cup | 49    | 5.5  | 73 of 120  | popular recommended
  Double shot, cold milk, a lot of ice. One for each member, first come, first served.
Halo Hello          | A mountain of dessert at ₱99     | Sixty bowls, four hours       | 99    | 4    | 60 of 60   |
  Everything we have, in one glass, with one spoon for each friend.
Pixel Pier          | A whole day of games at ₱199     | For the first two hundred     | 199   | 30   | 41 of 200  |
  Every machine, every level, from opening until the lights go out.
`,
  2: `
Sine Orla           | Half-price cinema tonight        | All films after six           | 160   | 9    | 148        | popular
  Decide in the queue. The price is the same for all eleven screens.
Buhok Studio        | Hair wash and blow-dry at ₱150   | For bookings until midnight   | 150   | 0    | 22         |
  One chair, one hour, and ready for whatever the morning brings.
`,
  3: `
Signal Nine         | Earbuds at ₱499                  | The first fifty pairs         | 499   | 74   | 46 of 50   | recommended
  Thirty hours of music in a case the size of a matchbox.
Hilot Haven         | A foot massage at ₱1             | For the first thirty guests   | 1     | 51   | 30 of 30   |
  Thirty minutes, thirty guests and one very small coin.
Casa Alon Resort    | A beach suite at half the price  | Ten rooms this week           | 6000  | 98   | 7 of 10    | prestige
  Sea view, breakfast and a hammock with your name on the booking.
`,
} as const
