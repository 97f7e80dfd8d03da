import type { FormPageProps } from '@/ui/kit/FormPage'
import { FormPage } from '@/ui/kit/FormPage'
import styles from './Stage.module.css'
import type { SignIn } from './stages'
import { progress } from './stages'

/** "Step 2 of 5", for the header. A sign-in with a single step shows nothing. */
export function Progress({ signIn }: { signIn: SignIn }) {
  const { step, of } = progress(signIn)
  if (of < 2) return null
  return (
    <div className={styles.progress}>
      <progress value={step} max={of} aria-hidden="true" />
      Step {step} of {of}
    </div>
  )
}

/** The page of a sign-in stage. */
export const Stage = ({ signIn, ...page }: FormPageProps & { signIn: SignIn }) => (
  <FormPage actions={<Progress signIn={signIn} />} {...page} />
)
