/*
 * Lets the member tick promo categories and saves them. The ticks are built from the fetched list
 * together with the member row, and are turned into one string of ids for saving. The server is
 * told first and the member row follows, so the two agree after a successful save.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { loginEmail } from '@/core/loginEmail'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { memberRow, updateMember } from '@/core/member'
import { email } from '@/model/fields'
import { PromoCategoryList } from '@/model/operations/credentials'
import { SecurityPreferenceCreate } from '@/model/operations/signin'
import type { TextLongIntegerBooleanRecord } from '@/model/state'
import { errorMessage, handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { tickCategories, tickedIds } from '@/ui/forms/categories'

/** The promo categories by which Home picks coupons and perks. */
export class PromoPreference extends Screen('AccountPage', 'PromoPreference', { Email: email() }) {
  Categories: readonly TextLongIntegerBooleanRecord[] = []
  GetCategoryList = this.data(PromoCategoryList, { after: (): unknown => this.OnAfterFetchGetCategoryList() })

  override async OnInitialize() {
    this.Email ||= await loginEmail()
  }

  override OnReady() {
    TrackLayoutScreen('Promo Preference Page')
  }

  async OnAfterFetchGetCategoryList() {
    // Runs after each fetch of the list and replaces `Categories`, so ticks that were not saved
    // yet are lost by a new fetch.
    this.Categories = tickCategories(this.GetCategoryList.value.CategoryList, (await memberRow())?.PromoPreference)
  }

  async OnClickNext() {
    const CategoryIds = tickedIds(this.Categories)
    // An empty string means that nothing is ticked, and it is stopped before a request is made.
    if (CategoryIds === '') return this.popup.error('Please select at least 1 category.')
    const showError = (error: Error) => this.feedback('error', errorMessage(error))
    await this.busy(() => handled('PromoPreference.OnClickNext', () => this.Save(CategoryIds), showError), { outlivesScreen: true })
  }

  private async Save(CategoryIds: string) {
    const sent = await sendChange(() => this.call(SecurityPreferenceCreate, { email: this.Email, prefinfo: CategoryIds }))
    if (sent.outcome !== 'made') return this.reportOutcome('error', problemOf(sent, pleaseRepeat('your promo preferences were saved')))
    // The ticks are built from this row, so without the update the next visit would start from the
    // old choice.
    await updateMember({ PromoPreference: CategoryIds })
    // The way back is handed over as a callback to the success report.
    this.reportOutcome('success', 'Your promo preferences are saved.', () => this.back())
  }
}
