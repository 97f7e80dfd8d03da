import { soon } from '@/flows/soon'
import { boolean, longInteger } from '@/model/fields'

export const screens = {
  PerksHomepage: soon('Perks', 'PerksHomepage', { isGoToSaved: boolean() }, 'perks'),
  PerksTransaction: soon('Perks', 'PerksTransaction', { PerkID: longInteger() }, 'perks'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    perks: typeof screens
  }
}
