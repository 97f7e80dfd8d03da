import { TrackLayoutScreen } from '@/core/analytics'
import { GetFaqs } from '@/model/operations/settings'
import { Screen } from '@/runtime/part'

export class FAQs extends Screen('Settings', 'FAQs', {}, { guests: true }) {
  GetFaqs = this.data(GetFaqs)

  get Questions() {
    return [...this.GetFaqs.value.Response.ResponseData].sort((one, other) => one.FAQ_ORDER - other.FAQ_ORDER)
  }

  override OnReady() {
    TrackLayoutScreen('FAQs Page')
  }
}
