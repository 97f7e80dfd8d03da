/** Parses a table written as text: one row per line, "|" between columns. An indented line is one more column of the row above. */
export const cells = (table: string): string[][] =>
  table
    .trim()
    .replaceAll('\n  ', '|')
    .split('\n')
    .map(line => line.split('|').map(cell => cell.trim()))

const items = (texts: readonly string[]) => texts.map(text => text && `<li>${text}</li>`).join('')

/** Numbered steps and bulleted points, as the app shows them; empty ones are left out. */
export const steps = (...texts: string[]) => `<ol>${items(texts)}</ol>`
export const points = (...texts: string[]) => `<ul>${items(texts)}</ul>`

export const pesos = (amount: number) => `₱${amount.toLocaleString('en-US')}`
