/*
 * Draws the progress list for a `Downloads` object and hands taps back to it. `Downloads` replaces
 * its `documents` array on each change, and the observer reads that array while it renders, so
 * title, lines and closing button follow the same state. A retry passes the same card object to
 * `start`, which finds the entry to update by that identity.
 */
import { observer } from 'mobx-react-lite'
import { shownNumber } from '@/ui/cards/card'
import { Button } from '@/ui/kit/Button'
import { Dialog } from '@/ui/kit/Layer'
import type { CardDocument, Downloads } from './Downloads'
import styles from './DownloadsDialog.module.css'

function titleOf(downloads: Downloads): string {
  if (downloads.has('running')) return 'Downloading...'
  // Nothing is running at this point, so a document is either saved or failed. One of each gives
  // "Not all files were downloaded", two failed ones give "Download failed".
  if (!downloads.has('failed')) return 'Download completed'
  return downloads.has('saved') ? 'Not all files were downloaded' : 'Download failed'
}

/**
 * A share of 0 is passed as undefined, which makes the progress bar indeterminate until some
 * progress is reported.
 */
function Line({ downloads, card, state, share, file, problem }: CardDocument & { downloads: Downloads }) {
  const number = shownNumber(card)
  return (
    <li>
      <span>
        <b>{number}</b>
        {state === 'running' && <progress aria-label={number} value={share || undefined} />}
        {state === 'saved' && <small>Saved as PDF</small>}
        {state === 'failed' && <small className={styles.failed}>{problem}</small>}
      </span>
      {file && (
        <Button kind="link" aria-label={`Open ${number}`} onClick={() => downloads.open(file)}>
          Open
        </Button>
      )}
      {state === 'failed' && (
        <Button kind="link" aria-label={`Retry ${number}`} onClick={() => downloads.start(card)}>
          Retry
        </Button>
      )}
    </li>
  )
}

/** Shows how far each document is, and opens the saved ones. */
export const DownloadsDialog = observer(({ downloads, onClose }: { downloads: Downloads; onClose: () => unknown }) => (
  <Dialog label="Downloads" className={styles.dialog}>
    <h2 aria-live="polite">{titleOf(downloads)}</h2>
    <ul>
      {downloads.documents.map(document => (
        <Line key={document.card.Id} downloads={downloads} {...document} />
      ))}
    </ul>
    <Button data-closes kind={downloads.has('running') ? 'secondary' : 'primary'} onClick={onClose}>
      {downloads.has('running') ? 'Close' : 'OK'}
    </Button>
  </Dialog>
))
