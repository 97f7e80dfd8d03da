import '@ionic/core/css/core.css'
import '@ionic/core/css/structure.css'
import '@ionic/core/css/typography.css'
import { initialize } from '@ionic/core/components'
import { createComponent } from '@stencil/react-output-target/runtime'
import React, { type FunctionComponent, type HTMLAttributes, type RefAttributes } from 'react'

document.documentElement.classList.add('ion-ce')
// The same look on Android and iOS.
initialize({ mode: 'md' })

type Props<E, H> = Omit<HTMLAttributes<E>, keyof H> & Partial<Omit<E, keyof HTMLElement>> & Partial<H> & RefAttributes<E>

/**
 * Makes a React component of one Ionic element. Each kit file wraps only the elements that it uses, so an element is
 * loaded with the first screen that needs it. `events` maps handler props to the element's events.
 */
export function ionic<E extends HTMLElement, Handlers = object>(
  tagName: string,
  elementClass: { new (): E },
  defineCustomElement: () => void,
  events: { [prop in keyof Handlers]?: string } = {},
) {
  const options = { tagName, elementClass, defineCustomElement, react: React, events: events as Record<string, string> }
  return createComponent(options) as unknown as FunctionComponent<Props<E, Handlers>>
}
