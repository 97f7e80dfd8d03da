/** Sample texts of the published pages. They are not legal advice. */

export const about = `
<h2>Your card, always with you</h2>
<p>TAVO is the app of Orla Merit, the loyalty programme of the Orla stores. Show it at the till to earn points on
groceries, fashion, hardware and health, and spend those points like cash.</p>
<h2>What you can do here</h2>
<ul>
  <li><b>Show your virtual card.</b> It works without a signal.</li>
  <li><b>Follow your points.</b> See what each purchase earned, and move points between cards.</li>
  <li><b>Save coupons and offers</b> from the stores near you.</li>
  <li><b>Redeem perks</b> at partner restaurants, cinemas and shops.</li>
  <li><b>Collect stamps</b> on a TAVO Journey, and get a reward at its last stop.</li>
</ul>
<h2>Not a member yet?</h2>
<ol>
  <li>Get a card at the customer service counter of any Orla store, or apply in this app.</li>
  <li>Register the card with your email address.</li>
  <li>Show the card each time you pay.</li>
</ol>`

export const privacyPolicy = `
<p>Orla Merit respects your privacy. This policy says which personal data we collect, why we need it, and what you can ask of us.</p>
<h2>What we collect</h2>
<ul>
  <li>Your name, birth date, address, email address and mobile number, as you give them to us.</li>
  <li>The purchases you make with your card, and the coupons and perks you redeem.</li>
  <li>Which pages of this app you open, and the kind of phone you use.</li>
  <li>Your location, only if you allow it, to show offers near you.</li>
</ul>
<h2>Why we use it</h2>
<p>We use your data to keep your points, to confirm that it is you, to answer your questions, and to send you the offers that you have chosen to receive.</p>
<h2>Who sees it</h2>
<p>The Orla stores, and the companies that print our cards and send our messages, get only what they need for their work. We do not sell your data.</p>
<h2>How long we keep it</h2>
<p>We keep your data while you are a member, and afterwards only as long as the law requires.</p>
<h2>Your rights</h2>
<ol>
  <li>You can see and correct your details in your account.</li>
  <li>You can download a copy of them.</li>
  <li>You can switch off promotions and notifications at any time.</li>
  <li>You can ask us to close your account and erase your data.</li>
</ol>
<h2>Questions</h2>
<p>Write to our Data Protection Officer through the Contact Us page of this app.</p>`

export const terms = `
<p>These terms are the agreement between you and Orla Merit. By registering or using a card, you accept them.</p>
<h2>I. Membership</h2>
<ol>
  <li>Membership is open to every person who is at least 18 years old.</li>
  <li>Your card is personal. You may not lend, sell or give it to somebody else.</li>
  <li>A card is valid until the date shown in the app. You can renew it there or at any Orla store.</li>
</ol>
<h2>II. Earning points</h2>
<ol>
  <li>Show your card before you pay. Points cannot be added to a purchase afterwards.</li>
  <li>Gift certificates, bill payments and prepaid load earn no points.</li>
  <li>When you return an item, the points that it earned are taken back.</li>
</ol>
<h2>III. Using points</h2>
<ol>
  <li>Points pay for purchases at participating stores. They cannot be exchanged for cash.</li>
  <li>A transfer of points to another card is final.</li>
</ol>
<h2>IV. Coupons, perks and promotions</h2>
<p>Each offer has its own conditions and dates. Unless it says otherwise, an offer:</p>
<ul>
  <li>is valid while stocks last;</li>
  <li>cannot be combined with another discount.</li>
</ul>
<h2>V. Lost cards</h2>
<p>Block a lost or stolen card at once, in the app or through our hotline. We cannot give back points that were spent before the card was blocked.</p>
<h2>VI. Changes and end of membership</h2>
<p>We tell you in the app before these terms change. You may end your membership at any time. We may end it if a card is misused.</p>
<h2>VII. Personal data</h2>
<p>We collect and process your personal data to run the programme, as our Privacy Policy describes.</p>`
