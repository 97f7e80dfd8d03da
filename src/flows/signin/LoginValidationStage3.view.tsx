import { bind, view } from '@/runtime/view'
import { CategoryTicks } from '@/ui/forms/CategoryTicks'
import { Fetched } from '@/ui/kit/Fetched'
import { LoginValidationStage3 } from './LoginValidationStage3'
import { Stage } from './Stage'

export default view(LoginValidationStage3, screen => (
  <Stage
    signIn={screen.signIn}
    title="What do you like?"
    intro="Choose at least one kind of offer. We pick coupons and perks for you by it."
    action="Next"
    disabled={!screen.GetCategoryList.fetched}
    onSubmit={screen.OnClickNext}
  >
    <Fetched query={screen.GetCategoryList}>
      <CategoryTicks {...bind(screen, 'Categories')} />
    </Fetched>
  </Stage>
))
