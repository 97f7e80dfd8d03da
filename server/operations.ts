import type { AnyRecord } from '@/model/fields'
import { pathOf } from '@/model/operation'
import { journeys } from './journeys'

/** The names of a record's fields in JSON, with their types. A list is an array with the type of its elements. */
function typesOf(type: AnyRecord): object {
  const entries = type.all.map(([name, { json = name, kind, of }]) => {
    const types = of && typesOf(of)
    return [json, kind === 'List' ? [types] : (types ?? kind)]
  })
  return Object.fromEntries(entries)
}

/** What a server must know of each operation, a line of JSON for each. Constant inputs have their value in place of a type. */
export const descriptions = journeys
  .flatMap(({ answers }) => answers)
  .map(({ operation }) => {
    const { kind, version, fixed, inputs, outputs } = operation
    const sent = kind === 'DataAction' || kind === 'ScreenDataSet' ? 'variables' : 'inputs'
    return JSON.stringify({ path: pathOf(operation), version, [sent]: { ...fixed, ...typesOf(inputs) }, outputs: typesOf(outputs) })
  })
  .join('\n')
