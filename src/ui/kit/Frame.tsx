/*
 * Lays out a screen: a header, a scrolling Ionic content area and a footer. The caller passes a
 * ready header, usually built with `Header`, which may hold a `BackButton`. `Frame` itself handles
 * only what needs the Ionic elements: it scrolls to the top when `scrollKey` changes, and it tells
 * the refresher when a reload has ended.
 */
import { IonContent as Content, defineCustomElement as defineContent } from '@ionic/core/components/ion-content.js'
import { defineCustomElement as defineRefresher, IonRefresher as Refresher } from '@ionic/core/components/ion-refresher.js'
import {
  defineCustomElement as defineRefresherContent,
  IonRefresherContent as RefresherContent,
} from '@ionic/core/components/ion-refresher-content.js'
import type { ReactNode } from 'react'
import { useEffect, useRef } from 'react'
import { goBack } from '@/runtime/navigation'
import { IconButton } from './Button'
import { classes } from './classes'
import styles from './Frame.module.css'
import { chevronBackOutline } from './icons'
import { ionic } from './ionic'

type RefreshEvent = CustomEvent<{ complete(): void }>

const IonContent = ionic('ion-content', Content, defineContent)
/**
 * `onRefresh` here is the element's event, while the prop of `Frame` with the same name takes no
 * arguments; `refresh` connects the two.
 */
const IonRefresher = ionic<Refresher, { onRefresh(event: RefreshEvent): unknown }>('ion-refresher', Refresher, defineRefresher, {
  onRefresh: 'ionRefresh',
})
const IonRefresherContent = ionic('ion-refresher-content', RefresherContent, defineRefresherContent)

interface FrameProps {
  header?: ReactNode
  /**
   * The `footer` element is drawn even when this is empty.
   */
  footer?: ReactNode
  /** Turns on pull-to-refresh. */
  onRefresh?: () => unknown
  /** The content scrolls back to the top when this changes: pass the selected tab. */
  scrollKey?: string | number
  children?: ReactNode
}

/** A fixed header and footer with scrolling content between them. Screens use `Page`, `FormPage` or `Baseframe_Layout`. */
export function Frame({ header, footer, onRefresh, scrollKey, children }: FrameProps) {
  const content = useRef<Content>(null)
  useEffect(() => {
    // Compared with `undefined`, so that a first tab with the key 0 scrolls as well. The effect
    // also runs after the first drawing.
    if (scrollKey !== undefined) void content.current?.scrollToTop()
  }, [scrollKey])
  async function refresh({ detail }: RefreshEvent) {
    try {
      await onRefresh?.()
    } finally {
      // Ionic keeps the refresher open until this call, so it must also run when `onRefresh`
      // throws. The error itself still passes on.
      detail.complete()
    }
  }
  return (
    <div className={classes('ion-page', styles.frame)}>
      {header}
      <IonContent ref={content}>
        {onRefresh && (
          <IonRefresher slot="fixed" onRefresh={refresh}>
            <IonRefresherContent />
          </IonRefresher>
        )}
        {children}
      </IonContent>
      <footer className={styles.footer}>{footer}</footer>
    </div>
  )
}

interface HeaderProps {
  left?: ReactNode
  /** A text becomes the page's heading. */
  title?: ReactNode
  right?: ReactNode
  /** The premium tier's colours. */
  premium?: boolean
  /** Shown below the bar: tabs or a search field. */
  children?: ReactNode
}

export function Header({ left, title, right, premium, children }: HeaderProps) {
  // An empty string counts as no title. With tabs but no bar, only the children are drawn; with
  // neither, there is no header at all.
  const hasBar = left || title || right
  if (!hasBar && !children) return null
  return (
    <header className={classes(styles.header, premium && styles.premium)}>
      {hasBar && (
        <div className={styles.bar}>
          <div>{left}</div>
          <div className={styles.title}>{typeof title === 'string' ? <h1>{title}</h1> : title}</div>
          <div className={styles.right}>{right}</div>
        </div>
      )}
      {children}
    </header>
  )
}

/**
 * Inside a `Layer`, `data-closes` lets Escape and the phone's back key press this button, so they
 * do the same as a tap. Without `onClick`, or with `undefined`, it runs `goBack`.
 */
export const BackButton = ({ onClick = goBack }: { onClick?: () => unknown }) => (
  <IconButton icon={chevronBackOutline} label="Back" data-closes onClick={onClick} />
)
