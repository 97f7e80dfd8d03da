import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalAppTutorial } from '@/store/tables'

/** A tutorial in steps, shown once on each phone. `Description` is its row in `LocalAppTutorial`. */
export class Tutorial extends Block('Common', 'Tutorial', { Description: text() }) {
  GetLocalAppTutorials = this.query(limit => LocalAppTutorial.rows({ where: { Description: this.Description }, limit }), {
    after: (): void => this.OnAfterFetchGetLocalAppTutorials(),
  })
  DisplayTutorial = false
  /** Steps count from 1. */
  StepCounter = 1

  get isSeen() {
    return this.GetLocalAppTutorials.fetched && !this.DisplayTutorial
  }

  OnAfterFetchGetLocalAppTutorials() {
    this.DisplayTutorial = this.GetLocalAppTutorials.value.length === 0
  }

  ShowStep(StepNumber: number) {
    this.StepCounter = StepNumber
  }

  async EndTutorial() {
    this.DisplayTutorial = false
    await LocalAppTutorial.Create({ Description: this.Description })
  }
}
