import { view } from '../../runtime/view'
import { CategoryTicks } from '../../ui/forms/CategoryTicks'
import { Fetched } from '../../ui/shell/Fetched'
import { Popup } from '../../ui/shell/Popup'
import { LoginValidationStage3 } from './LoginValidationStage3'
import { Stage } from './Stage'

export default view(LoginValidationStage3, screen => (
  <Stage
    signIn={screen.signIn}
    title="What do you like?"
    intro={<p>Choose at least one kind of offer. We pick coupons and perks for you by it.</p>}
    action="Next"
    disabled={!screen.GetCategoryList.fetched}
    onSubmit={screen.OnClickNext}
  >
    <Fetched query={screen.GetCategoryList}>
      <CategoryTicks
        value={screen.Categories}
        onChange={categories => {
          screen.Categories = categories
        }}
      />
    </Fetched>
    <Popup popup={screen.Popup} OnOk={screen.ClosePopup} />
  </Stage>
))
