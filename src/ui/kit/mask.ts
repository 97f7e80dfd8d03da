/** A field's text and the position of its caret. */
export interface Typed {
  readonly value: string
  readonly caret: number
}

/**
 * Decides what a field holds after a change. It sees the whole text, so typing, pasting and autofill are treated alike.
 * `before` is the text before the change. `forward` is true when the Delete key removed a character after the caret.
 */
export type Mask = (typed: Typed, before: string, forward?: boolean) => Typed
