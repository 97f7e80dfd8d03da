/*
 * Shows the redeemed reward under a card chooser, with links to enrolment, an inquiry and the
 * terms. Two Fetched blocks are nested: the outer one follows the list of cards, the inner one the
 * reward of the selected card. Choosing another card restarts just the inner query.
 */
import { view } from '@/runtime/view'
import CardTitlePlain from '@/ui/cards/CardTitlePlain.view'
import { Fetched } from '@/ui/kit/Fetched'
import { airplaneOutline, chatbubblesOutline, documentTextOutline, ribbonOutline } from '@/ui/kit/icons'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { EmptyState } from '@/ui/kit/States'
import { ClaimedJourney } from './ClaimedJourney'
import { JourneyPage } from './JourneyPage'
import { PromoPanel, RedeemedNote } from './PromoPanel'

export default view(ClaimedJourney, screen => {
  // An empty list hides the chooser and shows the empty state in place of the reward. One card is
  // shown without a drop-down, two or more with it. The chooser is hidden, not removed, and stands
  // outside Fetched, so it stays mounted while the queries load.
  const cards = screen.UserCardnumbers.value
  return (
    <JourneyPage title="Your reward">
      <div hidden={cards.length === 0}>
        <CardTitlePlain LocalUserCards={cards} DropDownVisibility={cards.length > 1} OnChangeCardItemEvent={screen.OnChangeCardHandler} />
      </div>
      <Fetched query={screen.UserCardnumbers}>
        {cards.length === 0 ? (
          <EmptyState icon={ribbonOutline} title="No reward yet" text="None of your cards has redeemed this promotion." />
        ) : (
          <Fetched query={screen.GetMilestones}>
            <PromoPanel journey={screen.JourneyDetails}>
              <RedeemedNote date={screen.SelectedRedemptionInfo?.RedmDate} code={screen.SelectedRedemptionInfo?.Code} />
              <p>{screen.JourneyDetails.Button_Label}</p>
            </PromoPanel>
            <Rows>
              <LinkRow icon={airplaneOutline} text="Enroll in Skyward Miles" onClick={screen.OpenBuiltinBrowser} />
              <LinkRow icon={chatbubblesOutline} text="Ask about this reward" onClick={screen.OnClickInquiry} />
              <LinkRow icon={documentTextOutline} text="Terms & Conditions" onClick={screen.OnClickTerms} />
            </Rows>
          </Fetched>
        )}
      </Fetched>
    </JourneyPage>
  )
})
