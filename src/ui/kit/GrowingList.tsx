import { defineCustomElement, IonInfiniteScroll as Element } from '@ionic/core/components/ion-infinite-scroll.js'
import type { ReactNode } from 'react'
import { classes } from './classes'
import styles from './GrowingList.module.css'
import { ionic } from './ionic'

const IonInfiniteScroll = ionic<Element, { onEnd(event: Event): unknown }>('ion-infinite-scroll', Element, defineCustomElement, {
  onEnd: 'ionInfinite',
})

interface Props {
  /** False when all rows are there. */
  hasMore: boolean
  /** Loads more rows. It runs only for a real scroll, and not again before it has finished. */
  onMore: () => unknown
  columns?: 1 | 2
  /** The rows, as `<li>` elements. */
  children: ReactNode
}

/** A list that asks for more rows when the member scrolls near its end. */
export function GrowingList({ hasMore, onMore, columns = 1, children }: Props) {
  // Ionic's `disabled` is not used: if it is switched while rows load, the list never asks again.
  async function loadMore({ target }: Event) {
    const element = target as Element
    try {
      // The jump to the top of another tab is a scroll too, and in a short list it ends near the end.
      const isAtTop = (await element.closest('ion-content')?.getScrollElement())?.scrollTop === 0
      if (hasMore && !isAtTop) await onMore()
    } finally {
      void element.complete()
    }
  }
  return (
    <div>
      <ul className={classes(styles.list, columns === 2 ? styles.twoColumns : styles.oneColumn)}>{children}</ul>
      <IonInfiniteScroll className={styles.end} threshold="400px" onEnd={loadMore} />
    </div>
  )
}
