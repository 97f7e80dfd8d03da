/*
 * Serves the pages on which a purchase is paid or cancelled. The first page shows the payment with
 * two buttons, a POST carries out the choice, and a redirect leads to a closing page that reads
 * the result from the payment itself. Nothing is kept here between requests: each one finds its
 * payment by id in the current world.
 */
import { htmlDocument } from '@server/page'
import type { World } from '@server/world'
import { Hono } from 'hono'
import { html } from 'hono/html'
import type { Payment } from './payments'
import { pay, paymentProblem, payments } from './payments'

/** Takes the place of the payment gateway. It must never look like a real one, and asks for no payment details. */

const style = html`<style>
  body { font: 1rem/1.5 ui-monospace, monospace; max-width: 26rem; margin: 0 auto; padding: 1rem; color: #111; background: #fff; overflow-wrap: anywhere; }
  header { padding: 1rem; background: repeating-linear-gradient(135deg, #fd0 0 1rem, #111 1rem 2rem); }
  header b { display: block; padding: 0.5rem; background: #fd0; text-align: center; }
  h1 { font-size: 1.375rem; }
  button { width: 100%; min-height: 3rem; margin-top: 0.75rem; border: 2px solid #111; background: #fff; color: inherit; font: inherit; }
</style>`

/**
 * `fetch` follows the redirect, so `url` is already the address of the closing page, which then
 * takes this page's place in the history.
 */
const script = html`<script>
  // In a browser this page is a frame of the app. A plain submit would add an entry to the app's history.
  onsubmit = async event => {
    event.preventDefault()
    location.replace((await fetch(event.submitter.formAction, { method: 'POST' })).url)
  }
</script>`

const warning = html`<header><b>TEST PAGE OF THE LOCAL SERVER. NO MONEY IS MOVED.</b></header>`

const page = (title: string, content: unknown) => htmlDocument('Test payment', style, html`${warning}<h1>${title}</h1>${content}${script}`)

const subject = (payment: Payment) =>
  'card' in payment
    ? `Renewal of the card ending in ${payment.card.number.slice(-4)}`
    : `New card for ${payment.applicant.holder.firstName}`

const toApp = html`<p><a href="/RiROZAd2/Login">Open the app</a></p>`

export function paymentPages(world: () => World): Hono {
  const app = new Hono()
  const find = (id: string) => payments(world()).find(payment => payment.id === id)

  app.get('/:id', http => {
    const payment = find(http.req.param('id'))
    if (!payment) return http.html(page('There is no such payment.', ''), 404)
    // This check only decides what to show. `pay` repeats it, since the payment may expire or be
    // replaced while the page is open.
    const problem = paymentProblem(world(), payment)
    if (problem) return http.html(page(problem, ''))
    // The button paths are relative to the parent of this page, so they must repeat the id: from
    // `/local/payment/ID`, `ID/pay` leads to `/local/payment/ID/pay`.
    const choice = html`<p>Reference: ${payment.reference}</p>
      <form method="post">
        <button formaction="${payment.id}/pay">Pay</button>
        <button formaction="${payment.id}/cancel">Cancel</button>
      </form>`
    return http.html(page(subject(payment), choice))
  })
  // Cancelling changes nothing, so a mailed link can still be paid later.
  app.post('/:id/:choice{pay|cancel}', http => {
    const payment = find(http.req.param('id'))
    if (payment && http.req.param('choice') === 'pay') pay(world(), payment)
    // Relative to `ID/pay` this is `ID/_CLOSE`. Status 303 turns the POST into a GET, which the
    // closing route needs.
    return http.redirect('_CLOSE', 303)
  })
  // Shows the payment's state, not the button pressed: cancelling a payment that was paid earlier
  // still says "Paid.", and an unknown id says "Nothing was paid."
  app.get('/:id/_CLOSE', http => http.html(page(find(http.req.param('id'))?.isPaid ? 'Paid.' : 'Nothing was paid.', toApp)))
  return app
}
