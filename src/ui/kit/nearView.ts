import type { RefObject } from 'react'
import { useEffect, useState } from 'react'

/** About one screen, so a fast scroll finds its content ready. */
const MARGIN = '800px 0px'

const listeners = new WeakMap<Element, (isNear: boolean) => void>()
const observers = new WeakMap<Element, IntersectionObserver>()

function observerOf(root: Element): IntersectionObserver {
  const tell = (entries: IntersectionObserverEntry[]) => {
    for (const { target, isIntersecting } of entries) listeners.get(target)?.(isIntersecting)
  }
  const observer = observers.get(root) ?? new IntersectionObserver(tell, { root, rootMargin: MARGIN })
  observers.set(root, observer)
  return observer
}

/** Whether an element is near the visible part of its page. Outside a page's scrolling content, it stays `atFirst`. */
export function useNearView(element: RefObject<Element | null>, atFirst: boolean): boolean {
  const [isNear, setIsNear] = useState(atFirst)
  useEffect(() => {
    const target = element.current as Element
    const observer = target.closest('ion-content')?.getScrollElement().then(observerOf)
    listeners.set(target, setIsNear)
    void observer?.then(it => it.observe(target))
    return () => void observer?.then(it => it.unobserve(target))
  }, [element])
  return isNear
}
