import type { ComponentProps } from 'react'

interface Props extends Omit<ComponentProps<'form'>, 'onSubmit'> {
  onSubmit: () => unknown
}

/** The submit button and the keyboard's Enter run `onSubmit`. Afterwards, the first field with an error gets the focus. */
export function Form({ onSubmit, ...attributes }: Props) {
  async function submit(form: HTMLFormElement) {
    await onSubmit()
    requestAnimationFrame(() => {
      const faulty = form.querySelector<HTMLElement>('[aria-invalid=true]')
      faulty?.scrollIntoView({ block: 'center' })
      faulty?.focus({ preventScroll: true })
    })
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
