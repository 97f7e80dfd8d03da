import type { ComponentProps } from 'react'

interface Props extends Omit<ComponentProps<'form'>, 'onSubmit'> {
  onSubmit: () => unknown
}

/** Brings the first field with an error into view, once it is drawn, and gives it the focus. */
export function showFirstError(within: ParentNode = document): void {
  requestAnimationFrame(() => {
    const faulty = within.querySelector<HTMLElement>('[aria-invalid=true]')
    faulty?.scrollIntoView({ block: 'center' })
    faulty?.focus({ preventScroll: true })
  })
}

/** The submit button and the keyboard's Enter run `onSubmit`. Afterwards, the first field with an error gets the focus. */
export function Form({ onSubmit, ...attributes }: Props) {
  async function submit(form: HTMLFormElement) {
    await onSubmit()
    showFirstError(form)
  }
  return (
    <form
      noValidate
      {...attributes}
      onSubmit={event => {
        event.preventDefault()
        void submit(event.currentTarget)
      }}
    />
  )
}
