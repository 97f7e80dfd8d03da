import { UpdateTempoUserInfo } from '../../core/member'
import { DONE } from '../../model/memberService'
import { GetCategoryList, SecurityPreferenceCreate } from '../../model/operations/signin'
import type { TextLongIntegerBooleanRecord } from '../../model/state'
import { handled, sentence } from '../../runtime/errors'
import { StageScreen } from './stages'

/** The kinds of offer that a member likes. */
export class LoginValidationStage3 extends StageScreen('LoginValidationStage3') {
  Categories: readonly TextLongIntegerBooleanRecord[] = []
  GetCategoryList = this.data(GetCategoryList, { after: (): void => this.OnAfterFetchGetCategoryList() })

  OnAfterFetchGetCategoryList() {
    this.Categories = this.GetCategoryList.value.CategoryList.map(category => ({ ...category, IS_SELECTED: false }))
  }

  async OnClickNext() {
    const chosen = this.Categories.filter(({ IS_SELECTED }) => IS_SELECTED)
    if (chosen.length === 0) return this.tell('Please select at least 1 category preference.')
    const save = () => this.Save(chosen.map(({ CATEGORY_ID }) => `${CATEGORY_ID};`).join(''))
    await this.busy(() => handled('LoginValidationStage3.OnClickNext', save, error => this.feedback('error', sentence(error))))
  }

  private async Save(CategoryIds: string) {
    const { Response } = await this.call(SecurityPreferenceCreate, { email: this.Email, prefinfo: CategoryIds })
    if (Response.MessageCode !== DONE) return this.tell(Response.MessageText)
    await UpdateTempoUserInfo({ Email: this.Email, PromoPref: CategoryIds })
    await this.goOn({ WithPromoPreference: true })
  }
}
