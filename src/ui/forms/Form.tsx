import type { ComponentProps } from 'react'

interface Props extends Omit<ComponentProps<'form'>, 'onSubmit'> {
  onSubmit: () => unknown
}

/** Its submit button and the keyboard's do the same. What is wrong, the screen says in its own words. */
export const Form = ({ onSubmit, ...form }: Props) => (
  <form
    noValidate
    {...form}
    onSubmit={event => {
      event.preventDefault()
      onSubmit()
    }}
  />
)
