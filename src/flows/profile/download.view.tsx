/*
 * Renders two variants of a page that downloads the personal data held for each card. Both pass
 * through one shared layout, which waits for the cards query, replaces the choice with an empty
 * state when the list has no entries, and mounts the dialog while the screen has downloads. The
 * variants differ in the control for choosing cards. Submitting and closing the dialog both call
 * back into the screen, so the markup keeps no state of its own.
 */
import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { CardDropdown, CardSummary } from '@/ui/cards/CardDropdown'
import CardListUpdateInfoDownload from '@/ui/cards/CardListUpdateInfoDownload.view'
import { shownNumber } from '@/ui/cards/card'
import UpdateCardDetailsDownload from '@/ui/cards/UpdateCardDetailsDownload.view'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { cardOutline } from '@/ui/kit/icons'
import { EmptyState } from '@/ui/kit/States'
import { DownloadsDialog } from './DownloadsDialog'
import * as download from './download'

/**
 * The caller creates `cardChoice` on each render, but it is mounted only when the fetched list has
 * at least one card.
 */
const downloadPage = (screen: download.DownloadPersonalDetails | download.DownloadPersonalDetailsOLD, cardChoice: ReactNode) => (
  <FormPage
    title="Your personal details"
    intro="Download one PDF file for each card, with the personal data that we hold for it."
    action="Download"
    onSubmit={screen.DownloadOnClick}
  >
    <Fetched query={screen.cards}>
      {screen.cards.value.length > 0 ? cardChoice : <EmptyState icon={cardOutline} title="There is no card on this phone yet" />}
    </Fetched>
    {screen.downloads && <DownloadsDialog downloads={screen.downloads} onClose={screen.OKOnClickShowDownloadCompleted} />}
  </FormPage>
)

export const DownloadPersonalDetails = view(download.DownloadPersonalDetails, screen =>
  downloadPage(screen, <CardListUpdateInfoDownload Event1={screen.CardListUpdateInfoDownloadEvent1} />),
)

/**
 * The button's content falls back in steps: the summary if there is a card, else `Cardno` as it
 * stands, else the prompt, because an empty string counts as false.
 */
export const DownloadPersonalDetailsOLD = view(download.DownloadPersonalDetailsOLD, screen =>
  downloadPage(
    screen,
    <CardDropdown
      label="Card"
      button={
        screen.card ? (
          <CardSummary type={screen.card.CardType} title={screen.card.NameOnCard} number={shownNumber(screen.card)} />
        ) : (
          screen.Cardno || 'Choose a card'
        )
      }
      open={screen.ShowCardDetails}
      onToggle={screen.OnClickToggleInfoButton}
    >
      <UpdateCardDetailsDownload UpdateCardDetailsEvent={screen.UpdateCardDetailsUpdateCardDetailsEvent} />
    </CardDropdown>,
  ),
)
