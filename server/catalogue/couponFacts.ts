/**
 * What the sample catalogue offers, by main type: shop, title, minimum purchase in pesos, first and last day counted
 * from today, marks, and the text on a line of its own. The marks:
 *
 * - pick, featured: on the home screen, among the picks for you or the featured coupons
 * - regular, premium: targeted at the holders of such a card; nobody else gets it
 * - plain: has no banner
 */
export const couponFacts = {
  ORLARETAILSTORE: `
Orla Department Store | 20% off linen dresses           | 1500  | -3..24  | featured pick
  Light cuts in seven colours, ready for a long weekend by the sea.
Orla Department Store | ₱300 off leather shoes          | 2000  | -16..12 |
  Office pairs that survive the rainy season, fitted while you wait.
Orla Department Store | 2 for 1 on cotton shirts        | 800   | -1..2   | featured
  Buy one and take its twin home for nothing. All sizes, all collars.
Orla Department Store | 25% off gift hampers            | 1000  | 3..31   |
  Wrapped, ribboned and ready to carry, from sweet to sensible.
Orla Market           | ₱150 off your weekly groceries  | 1800  | -6..8   | featured pick
  Fill the trolley once, and let us pay for the rice.
Orla Market           | 1 + 1 on bread after seven      | 60    | -20..40 | plain
  Baked this afternoon and still soft. Take two loaves for one.
Orla Market           | 15% off fruit and vegetables    | 300   | -11..33 |
  Straight from highland farms, fresh every Wednesday and Sunday.
Orla Home             | 25% off table lamps             | 900   | -8..20  | pick
  Warm light for the corner where you really read.
Orla Home             | ₱500 off kitchen sets           | 3500  | -14..5  |
  Pots and pans that go from the stove straight to the table.
Orla Home             | A free pot with every plant     | 450   | -2..27  |
  Choose an indoor plant, and we repot it for you at the counter.
Orla Beauty           | 1 + 1 on matte lipsticks        | 395   | -4..10  | featured
  Twelve shades that stay through lunch. Keep one, give one away.
Orla Beauty           | 15% off skin care sets          | 1200  | -22..15 |
  Cleanser, serum and cream in one box, chosen by our counter team.
Orla Kids             | 30% off wooden toys             | 600   | -5..19  | pick
  Trains, blocks and puzzles that never need a battery.
Orla Kids             | ₱200 off baby basics            | 1000  | -18..1  |
  Bodysuits, bibs and soft blankets for the first twelve months.
Orla Sports           | 20% off running shoes           | 2500  | -7..22  | featured pick
  Have your stride measured for free, then run home in the right pair.
Orla Sports           | A free bottle with gym wear     | 1200  | -13..9  |
  Any matching top and shorts come with a one-litre steel bottle.
Orla Tech             | ₱1,000 off laptops              | 25000 | -10..13 | featured
  Light, fast, and set up for you before you leave the shop.
Orla Tech             | 15% off headphones              | 1500  | -1..30  |
  Quiet on the train, loud in the kitchen. Try every pair in the store.
Orla Pharmacy         | 10% off vitamins                | 500   | -25..35 | plain
  A month of C, D or B complex, with advice from our pharmacists.
Orla Pharmacy         | ₱100 off first aid kits         | 600   | -26..17 |
  Plasters, gauze and a thermometer, in a box that fits the car.
Orla Tech             | ₱600 off pocket cameras         | 6000  | -24..23 |
  Small enough for every trip, with a memory card in the box.
Orla Sports           | 15% off basketballs             | 700   | -23..18 |
  For the court or the street. We pump it up before you go.
Orla Home             | 20% off ceramic vases           | 550   | -27..26 |
  Glazed by hand, so no two on the shelf are quite alike.
Orla Market           | ₱250 off, just for you          | 1500  | -2..12  | regular
  You shop with us every week. This one is on the house.
Orla Department Store | A birthday gift from Orla       | 500   | -9..21  | regular
  Pick any accessory up to ₱500 during your birthday month.
Orla Beauty           | ₱800 off your next fragrance    | 3000  | -5..16  | premium
  Because you told us that scent comes first. Sampling included.
`,
  SHOWAPP: `
Kapeng Umaga          | 2 for 1 on iced coffee          | 160   | -2..12  | featured pick
  Bring a friend before ten in the morning, and only one of you pays.
Tinapay Lane          | ₱80 off any birthday cake       | 650   | -9..26  |
  Order by noon, and the name is piped on by four.
Sabaw Sundays         | A free side with every soup     | 280   | -12..18 |
  Crisp tofu or garlic rice, for days that need something warm.
Halo Hello            | 20% off ice cream to share      | 350   | -5..2   | featured
  One mountain of purple yam and caramel custard, four spoons.
Ihaw Yard             | ₱100 off the burger feast       | 599   | -7..15  | pick
  Two grilled burgers, one basket of fries and no cutlery.
Lino and Lark         | 15% off your first dress        | 1800  | -19..28 |
  Made to measure in ten days, with pockets if you ask.
Hakbang Shoes         | ₱250 off handmade sandals       | 1400  | -3..21  | featured
  Cut, stitched and soled in the back of the shop. Come and watch.
Perlas Nail Bar       | 2 for 1 on gel nails            | 750   | -15..6  |
  Two chairs, one price, and all the gossip you can fit in.
Buhok Studio          | 30% off hair colour             | 2200  | -6..14  | pick
  From quiet brown to loud copper, with a treatment to close.
Munti Toys            | ₱150 off every teddy bear       | 700   | -21..25 |
  They have been waiting on the shelf for someone your size.
Takbo Lab             | 10% off tennis rackets          | 3200  | -8..11  |
  Strung to your game within the hour, grip included.
Kable Corner          | A free case with phone repairs  | 1200  | -4..29  | plain
  New screen in forty minutes, and a case so that it lasts.
Pixel Pier            | 50% more arcade credits         | 400   | -1..3   | featured
  Load ₱400 and play for ₱600. The claw machine is feeling generous.
Lunas Clinic          | ₱200 off a yearly check-up      | 1500  | -28..32 |
  Blood, heart and eyes in a single morning, results by the evening.
Tinapay Lane          | Breakfast on us                 | 0     | -3..9   | regular
  An egg sandwich of your choice, to thank you for your first year with TAVO.
`,
  PRESTIGE_SHOWAPP: `
Nonna Pilar           | A free dessert with dinner      | 1200  | -4..23  | featured pick
  Choose from the trolley when it comes round. It always comes round.
Marikit Skin Clinic   | 40% off a signature facial      | 2800  | -11..17 | pick
  Ninety minutes with a senior therapist, and tea in the quiet room.
Bayong Bags           | ₱1,500 off handwoven bags       | 6500  | -2..13  | featured
  Numbered pieces by weavers from the north, with your initials inside.
Tatag Gym             | A second month at the gym free  | 3500  | -17..27 |
  Your own locker, unlimited classes and a coach who knows your name.
Tunog Audio           | 20% off hi-fi speakers          | 12000 | -6..2   |
  Hear them at home for a week before you decide.
Hilot Haven           | 2 for 1 on spa mornings         | 2400  | -9..19  | pick
  Steam, massage and silence for two, weekdays until noon.
`,
  OFFERS_INSIDE: `
Nonna Pilar           | 15% off family dinners          | 1500  | -3..25  | pick
  For tables of four and more, Sunday to Thursday. Crayons provided.
Kapeng Umaga          | A free bun with a large latte   | 185   | -10..20 |
  Butter, cinnamon or cheese, until the tray is empty.
Ihaw Yard             | Lunch for two at ₱399           | 399   | -6..4   |
  Grilled chicken, rice and iced tea, served in fifteen minutes.
Silya Living          | 10% off sofas and armchairs     | 9000  | -13..31 |
  Sit on all of them. We deliver the one that you fall asleep on.
Paso Garden           | 3 for 2 on flower pots          | 350   | -5..16  | pick
  Terracotta in three sizes, hand-thrown and frost-white inside.
Munti Toys            | 20% off space rockets           | 500   | -8..12  |
  Countdown, lift-off and a soft landing under the sofa.
Laro Planet           | Free play on weekday mornings   | 250   | -24..38 |
  One child plays free with every paying grown-up, socks included.
Signal Nine           | ₱700 off your next phone        | 8000  | -2..9   | pick
  Bring the old one along: we move your photos while you wait.
Byte Street           | A free clean-up for laptops     | 0     | -15..22 | plain
  Dust out, updates in. It will thank you with two more years.
Sine Orla             | ₱100 off the second movie seat  | 320   | -4..3   |
  Any film, any day before six. Popcorn is still up to you.
Pixel Pier            | 2 for 1 on racing games         | 120   | -12..14 |
  Side by side, same track, no excuses.
Lino and Lark         | 25% off last season's skirts    | 900   | -1..18  | pick
  The colours are as good as ever. The shelf just needs room.
Berde Apothecary      | 15% off herbal teas             | 300   | -18..29 |
  Ginger for the voice, lemongrass for the evening.
Hakbang Shoes         | Free heels on repaired boots    | 650   | -7..1   |
  New rubber heels with any resoling, ready the same afternoon.
Perlas Nail Bar       | A free hand scrub for you       | 350   | -4..15  | regular
  A little thank-you with your next manicure, any day of the week.
`,
  OFFERS_OUTSIDE: `
Layag Island Tours    | 20% off island hopping          | 1800  | -2..34  | pick
  Three islands, one boat and lunch on a sandbar.
Casa Alon Resort      | Stay 3 nights by the sea, pay 2 | 6400  | -9..45  |
  The third morning is the one when you stop checking your mail.
Casa Alon Resort      | ₱1,200 off family hotel rooms   | 5200  | -5..21  |
  Bunk beds for them, a balcony for you.
Himig Hall            | 15% off concert tickets         | 800   | -3..7   | pick
  Folk on Fridays, jazz on Saturdays, and good seats for both.
Tatag Gym             | ₱500 off a three-month pass     | 4500  | -14..16 |
  All weights, all classes, and a towel that is always there.
Takbo Lab             | Free basketball clinics         | 0     | -11..24 |
  Saturday mornings on the covered court, for players from eight up.
Hilot Haven           | 25% off a full body massage     | 900   | -6..13  | pick
  Sixty minutes of warm oil and strong hands, after any long week.
Sabaw Sundays         | Free delivery of hot soup        | 450   | -20..10 | plain
  To your door within three kilometres, still steaming.
Layag Island Tours    | ₱800 off mountain camping       | 3200  | -1..28  |
  Tent, stove and sunrise are included. Bring socks.
Paso Garden           | 10% off garden workshops        | 600   | -17..5  |
  Grow herbs on a window sill, and take the whole sill home.
Tunog Audio           | 20% off vinyl records           | 450   | -4..4   |
  The weekend fair in the courtyard: four thousand sleeves to flip.
Lunas Clinic          | ₱300 off heart screening        | 2000  | -8..36  |
  Twenty minutes on a treadmill, and a doctor who explains the curve.
`,
  PRESTIGE_OFFINSIDE: `
Sine Orla             | 50% off premiere seats          | 600   | -5..11  | pick
  Recliners, a blanket and the film a day before everybody else.
Bayong Bags           | First look at leather bags      | 0     | -1..6   |
  See the new collection on the eve of its launch, with the makers.
Nonna Pilar           | ₱900 off the chef's dinner      | 3600  | -8..30  | pick
  Seven courses at the counter, eight guests, one talkative chef.
Silya Living          | Free styling with a new chair   | 15000 | -12..26 |
  Our designer visits your home and moves everything else around it.
Signal Nine           | ₱2,000 off the flagship phone   | 45000 | -3..8   | premium
  Yours on launch day, delivered to your office before lunch.
`,
  PRESTIGE_OFFOUTSIDE: `
Casa Alon Resort      | 30% off sea-view hotel suites   | 12000 | -7..40  | pick
  Late check-out, early swim, and breakfast wherever you happen to be.
Layag Island Tours    | ₱3,000 off a private beach day  | 18000 | -4..33  |
  Your own boat, your own cook and nobody else's music.
Himig Hall            | Backstage after the concert     | 4000  | -10..9  |
  Two passes with every box, and a photo that you can actually frame.
Tatag Gym             | Free tennis court hours         | 0     | -16..20 |
  Weekday mornings until nine, balls and lemon water on the bench.
Hilot Haven           | 2 for 1 on spa weekends         | 9800  | -2..14  | premium
  A suite in the hills, four treatments and no signal at all.
`,
} as const

/**
 * The keys of the table are the only list of main types, so a new key extends this type by itself.
 * `coupons.ts` also reads the names: one that starts with PRESTIGE makes the offer premium, one
 * that contains OUTSIDE puts "Near" before the place, and one without a case of its own in
 * `howToUse` gets the booking steps. Coupon ids follow the order of keys and rows, starting at
 * 10001, so a row put in the middle moves the ids of all coupons after it, while one added at the
 * very end moves none.
 */
export type CouponMainType = keyof typeof couponFacts
