import { Hono } from 'hono'
import { html } from 'hono/html'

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

const page = (messages: readonly Message[]) => html`<!doctype html>
  <html lang="en">
    <head>
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <meta http-equiv="refresh" content="5" />
      <title>Outbox</title>
      <style>
        body { font: 1rem/1.4 system-ui, sans-serif; max-width: 40rem; margin: 2rem auto; padding: 0 1rem; color: #2a1726; }
        article { border: 1px solid #eadfe3; border-radius: 0.875rem; padding: 0.75rem 1rem; margin: 0.75rem 0; white-space: pre-line; overflow-wrap: anywhere; }
        small { color: #6d5a68; }
      </style>
    </head>
    <body>
      <h1>Outbox</h1>
      ${messages.length === 0 ? html`<p>Nothing has been sent yet.</p>` : ''}
      ${messages
        .toReversed()
        .map(
          ({ kind, to, at, subject, text, link }) =>
            html`<article><small>${kind} to ${to}, ${at}</small>${subject ? html`<h3>${subject}</h3>` : html`<br />`}${text}${link ? html`<br /><a href="${link}">${link}</a>` : ''}</article>`,
        )}
    </body>
  </html>`

/** A page for people, JSON for programs. */
export function outboxPage(messages: () => readonly Message[]): Hono {
  const app = new Hono()
  app.get('/', context => (context.req.header('accept')?.includes('text/html') ? context.html(page(messages())) : context.json(messages())))
  return app
}
