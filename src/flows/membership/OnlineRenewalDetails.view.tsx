/*
 * Offers the cards that the block's query has found, or explains from when a card can be renewed.
 * A card that expired too long ago is still listed, so that its note can give the reason, but it
 * is disabled and has no tap hint.
 */
import { view } from '@/runtime/view'
import { CardChoice, CardLines, TapHint } from '@/ui/cards/CardRow'
import { Fetched } from '@/ui/kit/Fetched'
import { checkmarkCircleOutline } from '@/ui/kit/icons'
import { Section } from '@/ui/kit/Page'
import { EmptyState } from '@/ui/kit/States'
import { OnlineRenewalDetails } from './OnlineRenewalDetails'

export default view(OnlineRenewalDetails, block => {
  // The query sets `NearlyExpiry` before it returns the cards, so the text for an empty list can
  // name the fetched number.
  const cards = block.GetUserCardsByCurrentUserId.value

  return (
    <Fetched query={block.GetUserCardsByCurrentUserId}>
      {cards.length === 0 ? (
        <EmptyState
          icon={checkmarkCircleOutline}
          title="No card is due for renewal"
          text={`You can renew a card from ${block.NearlyExpiry} months before it expires.`}
        />
      ) : (
        <Section title="Which card do you want to renew?">
          <CardLines>
            {cards.map(card => (
              <CardChoice
                key={card.Id}
                card={card}
                note={block.noteOf(card)}
                disabled={block.isTooOld(card)}
                onPick={() => block.OnClick(card)}
              >
                {!block.isTooOld(card) && <TapHint />}
              </CardChoice>
            ))}
          </CardLines>
        </Section>
      )}
    </Fetched>
  )
})
