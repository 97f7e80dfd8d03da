/*
 * Wraps Ionic's accordion so that React state decides which section is open. Each section is known
 * by its index written as a string, and the group, the accordions and `aria-expanded` all compare
 * that same string. A tap makes the group raise `ionChange`, whose value goes into the state and
 * comes back as the group's `value`.
 */
import { IonAccordion as Accordion, defineCustomElement as defineAccordion } from '@ionic/core/components/ion-accordion.js'
import { defineCustomElement as defineGroup, IonAccordionGroup as Group } from '@ionic/core/components/ion-accordion-group.js'
import type { ReactNode } from 'react'
import { useState } from 'react'
import styles from './Expandable.module.css'
import { Icon } from './Icon'
import { chevronDown } from './icons'
import { ionic } from './ionic'

/**
 * `value` is missing when the open section was closed.
 */
type Change = CustomEvent<{ value?: string }>

const IonAccordionGroup = ionic<Group, { onOpen(event: Change): void }>('ion-accordion-group', Group, defineGroup, { onOpen: 'ionChange' })
const IonAccordion = ionic('ion-accordion', Accordion, defineAccordion)

interface Props {
  /**
   * Titles serve as React keys, so they must differ within one list.
   */
  sections: readonly { readonly title: string; readonly content: ReactNode }[]
  /** The index of the section that is open at first. */
  startOpen?: number
}

/** Sections that open at a tap on their title, one at a time. */
export function Expandable({ sections, startOpen }: Props) {
  // A `startOpen` of 0 becomes '0' and opens the first section; without it, all start closed.
  // Later changes of `startOpen` have no effect.
  const [open, setOpen] = useState(startOpen?.toString())
  // `ionChange` bubbles, so another Ionic control or a nested `Expandable` inside a section
  // reaches this handler too. Comparing `target` with `currentTarget` drops those events, whose
  // values are not indexes of this group.
  return (
    <IonAccordionGroup
      className={styles.group}
      value={open}
      onOpen={({ target, currentTarget, detail }) => target === currentTarget && setOpen(detail.value)}
    >
      {sections.map(({ title, content }, index) => (
        <IonAccordion key={title} value={String(index)}>
          <button type="button" slot="header" className={styles.title} aria-expanded={open === String(index)}>
            {title}
            <Icon icon={chevronDown} />
          </button>
          <div slot="content" className={styles.content}>
            {content}
          </div>
        </IonAccordion>
      ))}
    </IonAccordionGroup>
  )
}
