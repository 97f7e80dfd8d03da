import { htmlDocument } from '@server/page'
import { Hono } from 'hono'
import { html } from 'hono/html'

const style = html`<style>
  body { font: 1rem/1.4 system-ui, sans-serif; max-width: 26rem; margin: 0 auto; padding: 1.5rem; color: #12355b; }
  label { display: grid; gap: 0.25rem; margin: 1rem 0; font-weight: 600; }
  input, button { font: inherit; padding: 0.75rem; border: 1px solid #12355b; border-radius: 0.5rem; min-width: 0; }
  button { width: 100%; background: #12355b; color: #fff; }
</style>`

const page = (content: unknown) => htmlDocument('Skyward Miles', style, content)

/**
 * The inputs have no name, so the browser checks them but sends none of the typed values. Without
 * an action the form posts to its own address.
 */
const form = html`<h1>Join Skyward Miles</h1>
  <p>This page stands in for the airline's own. It stores nothing.</p>
  <form method="post">
    <label>Full name <input required /></label>
    <label>Email address <input type="email" required /></label>
    <label>Promo code <input /></label>
    <button>Enroll</button>
  </form>`

/**
 * The action is an absolute path, so the button works only while these pages are mounted under
 * /Enrollment.
 */
const welcome = html`<h1>Welcome aboard!</h1>
  <p>The airline would now mail you your Skyward Miles number.</p>
  <form action="/Enrollment/_CLOSE"><button>Done</button></form>`

/** The airline partner's enrolment page. The app closes its browser at an address with "_CLOSE". */
export const enrolmentPages = new Hono()
  .get('/', http => http.html(page(form)))
  .post('/', http => http.html(page(welcome)))
  .get('/_CLOSE', http => http.html(page(html`<p>You can close this page now.</p>`)))
