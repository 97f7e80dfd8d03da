import DOMPurify from 'dompurify'
import { useMemo } from 'react'
import { onServer } from '@/runtime/address'
import styles from './Markup.module.css'

const TAGS = `a b big blockquote br center code dd div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img li ol p pre s small span
  strike strong sub sup table tbody td tfoot th thead tr u ul`
// `class` is not allowed, or a text could use the style of an overlay and cover the page.
const ATTRIBUTES = 'href src alt title width height align color face size style colspan rowspan start type dir lang target rel'
const STYLES = /^(color|background-color|font(-\w+)*|line-height|text-(align|decoration|transform)[\w-]*|list-style-type)$/

const purifier = DOMPurify(window)

purifier.addHook('afterSanitizeAttributes', node => {
  const { style } = node as HTMLElement
  for (const name of Array.from(style ?? [])) if (!STYLES.test(name)) style.removeProperty(name)
  for (const name of ['href', 'src']) {
    const address = node.getAttribute(name)
    if (address) node.setAttribute(name, onServer(address))
  }
  if (node.hasAttribute('href')) {
    node.setAttribute('target', '_blank')
    node.setAttribute('rel', 'noopener noreferrer')
  }
})

/** Keeps the formatting and removes everything that runs or covers the page. Links open outside the app. */
const clean = (markup: string) => purifier.sanitize(markup, { ALLOWED_TAGS: TAGS.split(/\s+/), ALLOWED_ATTR: ATTRIBUTES.split(' ') })

/** Shows HTML from the server. No other code in the app may set HTML. */
export function Markup({ text }: { text: string }) {
  const html = useMemo(() => clean(text), [text])
  // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned just above
  return <div className={styles.markup} dangerouslySetInnerHTML={{ __html: html }} />
}
