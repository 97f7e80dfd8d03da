import DOMPurify from 'dompurify'
import { useMemo } from 'react'
import './Markup.css'

const TAGS = `a b big blockquote br center code dd div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img li ol p pre s small span
  strike strong sub sup table tbody td tfoot th thead tr u ul`
// No class, or a text could borrow the look of something that covers the page.
const ATTRIBUTES = 'href src alt title width height align color face size style colspan rowspan start type dir lang target rel'
const STYLES = /^(color|background-color|font(-\w+)*|line-height|text-(align|decoration|transform)[\w-]*|list-style-type)$/

const purifier = DOMPurify(window)

purifier.addHook('afterSanitizeAttributes', node => {
  const { style } = node as HTMLElement
  for (const name of [...(style ?? [])]) if (!STYLES.test(name)) style.removeProperty(name)
  if (node.hasAttribute('href')) {
    node.setAttribute('target', '_blank')
    node.setAttribute('rel', 'noopener noreferrer')
  }
})

/** Leaves the formatting of a text, and nothing that acts or covers the page. Links open outside of the app. */
const clean = (markup: string) => purifier.sanitize(markup, { ALLOWED_TAGS: TAGS.split(/\s+/), ALLOWED_ATTR: ATTRIBUTES.split(' ') })

/** Shows a text of the server's that is written as markup. Nothing else in the app does. */
export function Markup({ text }: { text: string }) {
  const html = useMemo(() => clean(text), [text])
  // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned just above
  return <div className="markup" dangerouslySetInnerHTML={{ __html: html }} />
}
