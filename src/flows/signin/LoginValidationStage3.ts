import { UpdateTempoUserInfo } from '@/core/member'
import { DONE } from '@/model/memberService'
import { GetCategoryList, SecurityPreferenceCreate } from '@/model/operations/signin'
import type { TextLongIntegerBooleanRecord } from '@/model/state'
import { tickCategories, tickedIds } from '@/ui/forms/categories'
import { StageScreen } from './stages'

/** Asks for the member's promo categories. */
export class LoginValidationStage3 extends StageScreen('LoginValidationStage3') {
  Categories: readonly TextLongIntegerBooleanRecord[] = []
  GetCategoryList = this.data(GetCategoryList, { after: (): void => this.OnAfterFetchGetCategoryList() })

  OnAfterFetchGetCategoryList() {
    this.Categories = tickCategories(this.GetCategoryList.value.CategoryList)
  }

  async OnClickNext() {
    const CategoryIds = tickedIds(this.Categories)
    if (CategoryIds === '') return this.popup.error('Please select at least 1 category preference.')
    await this.busy(() => this.Save(CategoryIds))
  }

  private async Save(CategoryIds: string) {
    const { Response } = await this.call(SecurityPreferenceCreate, { email: this.Email, prefinfo: CategoryIds })
    if (Response.MessageCode !== DONE) return this.popup.error(Response.MessageText)
    await UpdateTempoUserInfo({ Email: this.Email, PromoPref: CategoryIds })
    await this.openNextStage({ WithPromoPreference: true })
  }
}
