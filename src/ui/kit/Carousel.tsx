import 'swiper/css'
import 'swiper/css/pagination'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { useState } from 'react'
import { A11y, Pagination } from 'swiper/modules'
import { Swiper, SwiperSlide } from 'swiper/react'
import styles from './Carousel.module.css'
import { classes } from './classes'

interface Props<T> {
  label: string
  items: readonly T[]
  keyOf: (item: T) => string | number
  /** The index to start at. Later changes are ignored. */
  start?: number
  onChange?: (index: number) => void
  /** Dots below the slides, or over their lower edge. */
  dots?: 'below' | 'over'
  className?: string
  children: (item: T, index: number) => ReactNode
}

/** How many slides are drawn on each side of the one in view. */
const NEIGHBOURS = 2

function Slides<T>({ label, items, keyOf, start = 0, onChange, dots, className, children }: Props<T>) {
  const [first] = useState(start)
  const [current, setCurrent] = useState(start)
  return (
    <Swiper
      className={classes(styles.carousel, dots === 'over' ? styles.dotsOver : styles.dotsBelow, className)}
      modules={[A11y, Pagination]}
      a11y={{ containerMessage: label, containerRole: 'group' }}
      pagination={dots ? { clickable: true } : false}
      initialSlide={first}
      onSlideChange={({ activeIndex }) => {
        setCurrent(activeIndex)
        onChange?.(activeIndex)
      }}
    >
      {items.map((item, index) => (
        <SwiperSlide key={keyOf(item)}>{Math.abs(index - current) <= NEIGHBOURS && children(item, index)}</SwiperSlide>
      ))}
    </Swiper>
  )
}

/** Slides to swipe through. Only those near the one in view are drawn. */
export const Carousel = observer(Slides)
