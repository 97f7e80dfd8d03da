/*
 * Loads a perk's details if the phone holds a saved row for its id, and gives `undefined`
 * otherwise.
 */
import { perkDetails } from '@/cache/perks/details'
import { longInteger } from '@/model/fields'
import { Screen } from '@/runtime/part'
import { LocalPerksSaved } from '@/store/tables'

/** Confirms that a perk is saved. */
export class PerksSaved extends Screen('Perks', 'PerksSaved', { PerksId: longInteger() }, { guests: true, linkInputs: ['PerksId'] }) {
  GetLocalPerkSaved = this.load(async () =>
    (await LocalPerksSaved.count({ PERKS_ID: this.PerksId })) > 0 ? perkDetails(this.PerksId) : undefined,
  )

  override async OnInitialize() {
    // `isGoToSaved` makes the homepage select its saved tab instead of the popular one.
    if (this.PerksId === 0) await this.open('PerksHomepage', { isGoToSaved: true })
  }
}
