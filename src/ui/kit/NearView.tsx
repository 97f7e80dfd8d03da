import { type ReactNode, useEffect, useRef, useState } from 'react'
import { after, whenIdle } from '@/runtime/timers'
import { classes } from './classes'
import styles from './NearView.module.css'

/** About one screen, so that a scroll finds its content ready. */
const MARGIN = '800px 0px'
/** In milliseconds: how long a box waits for an idle page, and how long for the picture before it, which may be missing. */
const WAIT_FOR_IDLE = 30
const WAIT_FOR_PICTURE = 100

const setters = new WeakMap<Element, (isDrawn: boolean) => void>()
const observers = new WeakMap<Element, IntersectionObserver>()
/** The boxes that have come near and are not drawn yet. */
const waiting = new Set<Element>()
const drawn = new WeakSet<Element>()
let isDrawing = false

function setDrawn(box: Element, isDrawn: boolean): void {
  waiting.delete(box)
  if (isDrawn) drawn.add(box)
  else drawn.delete(box)
  setters.get(box)?.(isDrawn)
}

const distanceFromMiddle = (box: Element) => Math.abs(box.getBoundingClientRect().top - innerHeight / 2)

function nearestWaiting(): Element | undefined {
  const boxes = [...waiting]
  const distances = boxes.map(distanceFromMiddle)
  return boxes[distances.indexOf(Math.min(...distances))]
}

/** Pictures are most of a list's work. They are drawn one after the other, so that they never pile up in a fast scroll. */
async function drawWaiting(): Promise<void> {
  if (isDrawing) return
  isDrawing = true
  while (waiting.size > 0) {
    await new Promise<void>(resolve => whenIdle(resolve, WAIT_FOR_IDLE))
    const box = nearestWaiting()
    if (!box) break
    setDrawn(box, true)
    await new Promise<unknown>(resolve => {
      box.addEventListener('load', resolve, { capture: true, once: true })
      after(WAIT_FOR_PICTURE, () => resolve(undefined))
    })
  }
  isDrawing = false
}

function onChange(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) {
    if (!isIntersecting) setDrawn(target, false)
    else if (!drawn.has(target)) waiting.add(target)
  }
  void drawWaiting()
}

function observerOf(root: Element): IntersectionObserver {
  const observer = observers.get(root) ?? new IntersectionObserver(onChange, { root, rootMargin: MARGIN })
  observers.set(root, observer)
  return observer
}

interface Props {
  /** It is in view from the start, so its content is drawn at once. */
  eager?: boolean
  /** Gives the box its size. The content fills it. */
  className?: string
  children: ReactNode
}

/** The place of a picture in a long list. Its content exists only while it is near the visible part of the page. */
export function NearView({ eager = false, className, children }: Props) {
  const box = useRef<HTMLSpanElement>(null)
  const [isDrawn, setIsDrawn] = useState(eager)
  useEffect(() => {
    const target = box.current as Element
    const observer = target.closest('ion-content')?.getScrollElement().then(observerOf)
    setters.set(target, setIsDrawn)
    void observer?.then(it => it.observe(target))
    return () => {
      waiting.delete(target)
      void observer?.then(it => it.unobserve(target))
    }
  }, [])
  // A row can also move to the top later, when its list is sorted again.
  useEffect(() => {
    if (eager) setDrawn(box.current as Element, true)
  }, [eager])
  return (
    <span ref={box} className={classes(styles.box, className)}>
      {isDrawn && <span className={styles.content}>{children}</span>}
    </span>
  )
}
