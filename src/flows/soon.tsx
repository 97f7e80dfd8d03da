import type { Fields } from '../model/fields'
import type { PartClass } from '../runtime/life'
import type { ScreenEntry } from '../runtime/navigation'
import { type Part, Screen } from '../runtime/part'
import { view } from '../runtime/view'

/** A screen that other screens already lead to, with its inputs, before it is built. */
export function soon<I extends Fields = Record<never, never>>(flow: string, name: string, inputs = {} as I) {
  const type = Screen(flow, name, inputs) as PartClass<I, Record<never, never>, Part>
  const draw = view(type, screen => (
    <main className="notice">
      <h1>Coming soon</h1>
      <p>This part of the app is on its way.</p>
      <button type="button" className="primary" onClick={() => screen.back()}>
        Back
      </button>
    </main>
  ))
  return { load: async () => ({ default: draw }), screen: type } as ScreenEntry<typeof type>
}
