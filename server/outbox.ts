import { Hono } from 'hono'
import { html } from 'hono/html'
import { plainPage } from './page'

/** What a real server would send out: text messages with their codes, mails with their links, pushes. */
export interface Message {
  readonly kind: 'text' | 'mail' | 'push'
  readonly to: string
  readonly at: string
  readonly subject?: string
  readonly text: string
  /** The one-time code that the text holds. */
  readonly code?: string
  /** The address in the app that the message leads to. */
  readonly link?: string
}

const head = html`<meta http-equiv="refresh" content="5" />
  <style>
    article { border: 1px solid #eadfe3; border-radius: 0.875rem; padding: 0.75rem 1rem; margin: 0.75rem 0; white-space: pre-line; }
    small { color: #6d5a68; }
  </style>`

const page = (messages: readonly Message[]) =>
  plainPage(
    'Outbox',
    html`
      ${messages.length === 0 ? html`<p>Nothing has been sent yet.</p>` : ''}
      ${messages
        .toReversed()
        .map(
          ({ kind, to, at, subject, text, link }) =>
            html`<article><small>${kind} to ${to}, ${at}</small>${subject ? html`<h3>${subject}</h3>` : html`<br />`}${text}${link ? html`<br /><a href="${link}">${link}</a>` : ''}</article>`,
        )}`,
    head,
  )

/** A page for people, JSON for programs. */
export function outboxPage(messages: () => readonly Message[]): Hono {
  const app = new Hono()
  app.get('/', context => (context.req.header('accept')?.includes('text/html') ? context.html(page(messages())) : context.json(messages())))
  return app
}
