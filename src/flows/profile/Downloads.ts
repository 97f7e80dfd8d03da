import type { DownloadedFile } from '@/device/files'
import { download, openFile, removeDownloads } from '@/device/files'
import type { LocalUserCardsRec } from '@/model/local'
import { DOCUMENT_PATH } from '@/model/operations/profile'
import { onServer } from '@/runtime/address'
import { OFFLINE, trace } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { makeLive } from '@/runtime/live'
import { userId } from '@/runtime/member'

export interface CardDocument {
  readonly card: LocalUserCardsRec
  readonly state: 'running' | 'saved' | 'failed'
  /** How much has arrived, from 0 to 1. */
  readonly share: number
  readonly file?: DownloadedFile
  /** Why there is no file. */
  readonly problem?: string
}

/** The personal-data documents of some cards. All downloads start at once, and each ends by itself. */
export class Downloads {
  documents: readonly CardDocument[]

  constructor(cards: readonly LocalUserCardsRec[]) {
    this.documents = cards.map(card => ({ card, state: 'running', share: 0 }))
    makeLive(this)
    for (const card of cards) void this.start(card)
  }

  has(state: CardDocument['state']): boolean {
    return this.documents.some(document => document.state === state)
  }

  async start(card: LocalUserCardsRec): Promise<void> {
    const update = (change: Partial<CardDocument>) => {
      this.documents = this.documents.map(document => (document.card === card ? { ...document, ...change } : document))
    }
    const query = new URLSearchParams({ InCardno: card.CardNumber, InDOB: card.DOB.replaceAll('-', '') })
    const member = userId()
    let problem = OFFLINE
    update({ state: 'running', share: 0 })
    try {
      const file = await download(onServer(`${DOCUMENT_PATH}?${query}`), `${card.CardNumber}.pdf`, share => update({ share }))
      // The sign-out came too early to remove this one.
      if (userId() !== member) return void removeDownloads()
      if (file) return update({ state: 'saved', file })
      problem = 'Our server could not send this file. Please try again later.'
    } catch {}
    // The phone's own message may quote the address, which holds the card number and the birth date.
    trace('DownloadPersonalDetails.DownloadOnClick', new Error('A document could not be downloaded.'))
    update({ state: 'failed', problem })
  }

  async open(file: DownloadedFile): Promise<void> {
    if (!(await openFile(file))) showFeedback('error', 'The file could not be opened. Please install an app that shows PDF files.')
  }
}
