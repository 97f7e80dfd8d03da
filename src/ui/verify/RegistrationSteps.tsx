import { Icon } from '@/ui/kit/Icon'
import { cardOutline, chatboxEllipsesOutline, checkmark, personOutline } from '@/ui/kit/icons'
import styles from './RegistrationSteps.module.css'

const STEPS = [
  { name: 'card', label: 'Your card', icon: cardOutline },
  { name: 'code', label: 'Confirmation', icon: chatboxEllipsesOutline },
  { name: 'details', label: 'Your details', icon: personOutline },
  { name: 'done', label: 'Done', icon: checkmark },
] as const

/** The four steps of a registration, for the header. */
export const RegistrationSteps = ({ current }: { current: (typeof STEPS)[number]['name'] }) => (
  <ol className={styles.steps} aria-label="Steps">
    {STEPS.map(({ name, label, icon }) => (
      <li key={name} aria-current={name === current && 'step'}>
        <Icon icon={icon} label={label} />
      </li>
    ))}
  </ol>
)
