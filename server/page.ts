import { html } from 'hono/html'

type Markup = ReturnType<typeof html>

/** An HTML document for a phone's screen. `head` holds its styles and further tags. */
export const htmlDocument = (title: string, head: Markup, body: unknown) => html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${title}</title>
    ${head}
  </head>
  <body>${body}</body>
</html>`

const style = html`<style>
  body { font: 1rem/1.4 system-ui, sans-serif; max-width: 40rem; margin: 2rem auto; padding: 0 1rem; color: #2a1726; overflow-wrap: anywhere; }
</style>`

/** A page of the server itself, outside the app. `head` holds further tags for its head. */
export const plainPage = (title: string, content: Markup, head?: Markup) =>
  htmlDocument(title, html`${style}${head}`, html`<h1>${title}</h1>${content}`)
