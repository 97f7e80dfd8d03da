import DOMPurify from 'dompurify'
import { type MouseEvent, useMemo } from 'react'
import { onServer } from '@/runtime/address'
import styles from './Markup.module.css'

const TAGS = `a b big blockquote br center code dd div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img li ol p pre s small span
  strike strong sub sup table tbody td tfoot th thead tr u ul`
// `class` is not allowed, or a text could use the style of an overlay and cover the page.
const ATTRIBUTES = 'href src alt title width height align color face size style colspan rowspan start type dir lang target rel id name'
const STYLES = /^(color|background-color|font(-\w+)*|line-height|text-(align|decoration|transform)[\w-]*|list-style-type)$/

const purifier = DOMPurify(window)

/** The section of the same text that a link leads to. */
const sectionOf = (link: Element | null) => /^#(.*)/.exec(link?.getAttribute('href') ?? '')?.[1]

purifier.addHook('afterSanitizeAttributes', node => {
  const { style } = node as HTMLElement
  for (const name of Array.from(style ?? [])) if (!STYLES.test(name)) style.removeProperty(name)
  if (sectionOf(node) !== undefined) return node.removeAttribute('target')
  for (const name of ['href', 'src']) {
    const address = node.getAttribute(name)
    if (address) node.setAttribute(name, onServer(address))
  }
  if (node.hasAttribute('href')) {
    node.setAttribute('target', '_blank')
    node.setAttribute('rel', 'noopener noreferrer')
  }
})

/**
 * Keeps the formatting and removes everything that runs or covers the page. Links open outside the app. The names of
 * sections get a prefix, so that they cannot be those of the app's own elements.
 */
const clean = (markup: string) =>
  purifier.sanitize(markup, { ALLOWED_TAGS: TAGS.split(/\s+/), ALLOWED_ATTR: ATTRIBUTES.split(' '), SANITIZE_NAMED_PROPS: true })

/** Scrolls to the section of a link. The browser would put it into the address, which belongs to the app's screens. */
function openSection(event: MouseEvent<HTMLElement>): void {
  const section = sectionOf((event.target as Element).closest('a'))
  if (section === undefined) return
  event.preventDefault()
  const name = CSS.escape(`user-content-${section}`)
  event.currentTarget.querySelector(`#${name}, [name=${name}]`)?.scrollIntoView()
}

/** Shows HTML from the server. No other code in the app may set HTML. */
export function Markup({ text }: { text: string }) {
  const html = useMemo(() => clean(text), [text])
  // biome-ignore lint/a11y: the links in the text take the focus and the Enter key
  // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned just above
  return <div className={styles.markup} onClick={openSection} dangerouslySetInnerHTML={{ __html: html }} />
}
