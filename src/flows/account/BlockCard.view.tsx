/*
 * Draws the card chooser and the block button. A choice in `CardBlockDetails` comes back through
 * `CardDetails2Event`, which fills `TavoNo` for the summary and for the confirmation question. The
 * page's own back button and the back key share one handler.
 */
import { view } from '@/runtime/view'
import CardBlockDetails from '@/ui/cards/CardBlockDetails.view'
import { CardDropdown, CardSummary } from '@/ui/cards/CardDropdown'
import { FormPage } from '@/ui/kit/FormPage'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { BlockCard } from './BlockCard'

/**
 * While `TavoNo` is empty, the list stays open whatever `ShowCard` says. A chosen card that the
 * query's value lacks is drawn as type '1'.
 */
export default view(BlockCard, screen => (
  <FormPage
    title="Block Lost Card"
    intro="Choose the card that you have lost. Once it is blocked, nobody can use it or spend its points."
    action="Block card"
    onSubmit={screen.BlockOnClick}
    onBack={screen.OnAndroidBack}
  >
    <CardDropdown
      label="The lost card"
      button={screen.TavoNo && <CardSummary type={screen.card?.CardType ?? '1'} title={screen.tavocardtype} number={screen.TavoNo} />}
      open={screen.ShowCard || screen.TavoNo === ''}
      onToggle={screen.OnClickToggleInfoButton}
    >
      <CardBlockDetails CardDetails2Event={screen.CardDetails2Event} />
    </CardDropdown>
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </FormPage>
))
