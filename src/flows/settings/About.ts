import { TrackLayoutScreen } from '@/core/analytics'
import { GetAbout } from '@/model/operations/settings'
import { Screen } from '@/runtime/part'

export class About extends Screen('Settings', 'About', {}, { guests: true }) {
  GetAbout = this.data(GetAbout)

  override OnReady() {
    TrackLayoutScreen('About RoRUZE Page')
  }
}
