/*
 * Draws the category ticks and binds them to the screen's `Categories`.
 */
import { bind, view } from '@/runtime/view'
import { CategoryTicks } from '@/ui/forms/CategoryTicks'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { PromoPreference } from './PromoPreference'

/**
 * The button waits for the list, because `Categories` is empty until then and a save would just
 * report that nothing is selected.
 */
export default view(PromoPreference, screen => (
  <FormPage
    title="Promo Preferences"
    intro="Choose at least one kind of offer. We pick coupons and perks for you by it."
    action="Next"
    disabled={!screen.GetCategoryList.fetched}
    onSubmit={screen.OnClickNext}
  >
    <Fetched query={screen.GetCategoryList}>
      <CategoryTicks {...bind(screen, 'Categories')} />
    </Fetched>
  </FormPage>
))
