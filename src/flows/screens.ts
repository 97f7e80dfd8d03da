import type { ScreenList } from '@/runtime/screens'

const journeys = import.meta.glob<ScreenList>('./*/screens.ts', { eager: true, import: 'screens' })
const entries = Object.values(journeys).flatMap(Object.entries)
const repeated = entries.find(([name], at) => entries.findIndex(([other]) => other === name) !== at)
if (repeated) throw new Error(`Two journeys have a screen named ${repeated[0]}.`)

/** All screens by name, collected from the `screens.ts` of each journey. */
export const screens: ScreenList = Object.fromEntries(entries)
