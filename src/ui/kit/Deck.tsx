import 'swiper/css'
import 'swiper/css/virtual'
import type { ReactNode } from 'react'
import { useDeferredValue, useState } from 'react'
import { Keyboard, Virtual } from 'swiper/modules'
import { Swiper, type SwiperClass, SwiperSlide } from 'swiper/react'
import { classes } from './classes'
import styles from './Deck.module.css'
import { IsNeighbour } from './neighbour'

interface Props<T> {
  items: readonly T[]
  keyOf: (item: T) => string | number
  /** The index to start at. Later changes are ignored. */
  start: number
  children: (item: T) => ReactNode
}

function Card({ isInView, children }: { isInView: boolean; children: ReactNode }) {
  // A new neighbour is filled in a task of its own, so that the swipe does not stutter.
  const isFilled = useDeferredValue(true, isInView)
  return (
    <div className={classes(styles.card, !isInView && styles.neighbour)} inert={!isInView}>
      <IsNeighbour value={!isInView}>{isFilled && children}</IsNeighbour>
    </div>
  )
}

/**
 * Tall cards to swipe through, for lists of any length: only the card in view and its neighbours are in the page.
 * When the list changes, the position stays.
 */
export function Deck<T>({ items, keyOf, start, children }: Props<T>) {
  const [first] = useState(start)
  const [position, setPosition] = useState(start)
  const [swiper, setSwiper] = useState<SwiperClass>()
  const current = Math.min(position, items.length - 1)

  function onSlideChange({ activeIndex, el }: SwiperClass) {
    // The card that leaves becomes inert, and the focus would be lost with it.
    if (el.contains(document.activeElement)) el.focus({ preventScroll: true })
    setPosition(activeIndex)
  }

  return (
    <div className={styles.deck}>
      <Swiper
        className={styles.cards}
        tabIndex={-1}
        modules={[Keyboard, Virtual]}
        keyboard
        virtual={{ addSlidesBefore: 1, addSlidesAfter: 1 }}
        initialSlide={first}
        onSwiper={setSwiper}
        onSlideChange={onSlideChange}
      >
        {items.map((item, index) => (
          <SwiperSlide key={keyOf(item)} virtualIndex={index}>
            {() => <Card isInView={index === current}>{children(item)}</Card>}
          </SwiperSlide>
        ))}
      </Swiper>
      <button type="button" className="for-readers" disabled={current === 0} onClick={() => swiper?.slidePrev()}>
        Previous card
      </button>
      <button type="button" className="for-readers" disabled={current === items.length - 1} onClick={() => swiper?.slideNext()}>
        Next card
      </button>
    </div>
  )
}
