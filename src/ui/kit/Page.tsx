import type { ReactNode } from 'react'
import { classes } from './classes'
import { BackButton, Frame, Header } from './Frame'
import { Layer } from './Layer'
import styles from './Page.module.css'
export interface PageProps {
  title?: ReactNode
  /** Replaces going back in the history. */
  onBack?: () => unknown
  /** Controls at the end of the header. */
  actions?: ReactNode
  /** Stays below the header: tabs or a search field. */
  subheader?: ReactNode
  /** Stays at the bottom: the page's main button. */
  footer?: ReactNode
  /** The content scrolls back to the top when this changes. */
  scrollKey?: string | number
  children?: ReactNode
}

/** A screen without a tab bar: a header with the way back, and a column of content with the app's margins and gaps. */
export const Page = ({ title, onBack, actions, subheader, footer, scrollKey, children }: PageProps) => (
  <Frame
    scrollKey={scrollKey}
    header={
      <Header left={<BackButton onClick={onBack} />} title={title} right={actions}>
        {subheader}
      </Header>
    }
    footer={footer && <PageFooter>{footer}</PageFooter>}
  >
    <PageContent>{children}</PageContent>
  </Frame>
)

/** The content column of a page. Use it directly inside `Baseframe_Layout`. */
export const PageContent = ({ children }: { children?: ReactNode }) => <div className={styles.column}>{children}</div>

/** Content with a small heading above it. */
export const Section = ({ title, children }: { title?: string; children?: ReactNode }) => (
  <section className={styles.section}>
    {title && <h2>{title}</h2>}
    {children}
  </section>
)

/** The footer of a page. Use it as the `bottom` of a `Baseframe_Layout` without a tab bar. */
export const PageFooter = ({ children }: { children?: ReactNode }) => <div className={styles.footer}>{children}</div>

/** A white card, with a heading above it if it has a title. */
export const Panel = ({ title, className, children }: { title?: string; className?: string; children?: ReactNode }) => (
  <Section title={title}>
    <div className={classes(styles.panel, className)}>{children}</div>
  </Section>
)

/** A page that lies over the screen, so a form keeps what was typed. The phone's back key closes it. */
export function PageOverlay({ title, onClose, children }: { title: string; onClose: () => unknown; children?: ReactNode }) {
  return (
    <Layer label={title}>
      <Page title={title} onBack={onClose}>
        {children}
      </Page>
    </Layer>
  )
}
