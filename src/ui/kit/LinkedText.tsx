import type { ReactNode } from 'react'
import { Button } from './Button'

export type Links = Readonly<Record<string, () => unknown>>

/** A text in which some words are links: `<LinkedText text="Please click here." links={{ here: resend }} />`. */
export function LinkedText({ text, links = {} }: { text: string; links?: Links }) {
  // If the words occur more than once, the last place is the link.
  const found = Object.entries(links).map(([words, onClick]) => ({ words, onClick, at: text.lastIndexOf(words) }))
  const parts: ReactNode[] = []
  let done = 0
  for (const { words, onClick, at } of found.sort((one, other) => one.at - other.at)) {
    if (at < done) continue
    const end = at + words.length
    // A full stop after a link must not wrap onto a line of its own.
    const punctuation = /^[.,]?/.exec(text.slice(end))?.[0] ?? ''
    parts.push(
      text.slice(done, at),
      <span key={words} style={{ display: 'inline-block' }}>
        <Button kind="inline" onClick={onClick}>
          {words}
        </Button>
        {punctuation}
      </span>,
    )
    done = end + punctuation.length
  }
  return [...parts, text.slice(done)]
}
