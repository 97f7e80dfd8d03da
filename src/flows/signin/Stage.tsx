import type { ReactNode } from 'react'
import { Form } from '../../ui/forms/Form'
import HeaderBack from '../../ui/shell/HeaderBack.view'
import { progress, type SignIn } from './stages'
import './Stage.css'

/** How far the sign-in is, beside the way back. A single step needs no counting. */
export function Progress({ signIn }: { signIn: SignIn }) {
  const { step, of } = progress(signIn)
  if (of < 2) return null
  return (
    <div className="stage-progress">
      <progress value={step} max={of} aria-hidden />
      Step {step} of {of}
    </div>
  )
}

interface HeadProps {
  signIn: SignIn
  title: string
  /** What the step is for. */
  children: ReactNode
}

export const StageHead = ({ signIn, title, children }: HeadProps) => (
  <div className="stage-head">
    <Progress signIn={signIn} />
    <h1>{title}</h1>
    {children}
  </div>
)

interface Props extends Omit<HeadProps, 'children'> {
  intro: ReactNode
  action: string
  disabled?: boolean
  onSubmit: () => unknown
  children?: ReactNode
}

/** The common frame: one question, and one button that answers it. */
export const Stage = ({ signIn, title, intro, action, disabled, onSubmit, children }: Props) => (
  <div className="stage">
    <HeaderBack />
    <StageHead signIn={signIn} title={title}>
      {intro}
    </StageHead>
    <Form className="stage-form" onSubmit={onSubmit}>
      {children}
      <button type="submit" className="primary" disabled={disabled}>
        {action}
      </button>
    </Form>
  </div>
)
