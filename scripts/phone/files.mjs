import { copyFileSync, existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

export const filesIn = (folder, pattern) =>
  readdirSync(folder, { recursive: true })
    .map(path => join(folder, path))
    .filter(path => pattern.test(path))

/** Replaces patterns in a generated file. A pattern that finds nothing means that the template has changed. */
export function edit(path, ...replacements) {
  let text = readFileSync(path, 'utf8')
  for (const [pattern, replacement] of replacements) {
    if (text.search(pattern) < 0) throw new Error(`${path} no longer contains ${pattern}.`)
    text = text.replace(pattern, replacement)
  }
  writeFileSync(path, text)
}

/** Copies a file of the Firebase project from `firebase/`, and returns whether it is there. */
export function copyFirebaseFile(name, folder) {
  const source = join('firebase', name)
  if (existsSync(source)) copyFileSync(source, join(folder, name))
  else console.warn(`${source} is missing. The app works without it, but sends no analytics.`)
  return existsSync(source)
}
