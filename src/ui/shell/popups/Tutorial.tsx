import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Layer } from '@/ui/kit/Layer'
import styles from './Tutorial.module.css'

interface Step {
  readonly title: string
  readonly text: string
}

/** A tutorial in steps, for the first visit. Steps count from 1. */
export function Tutorial({
  steps,
  step,
  onStep,
  onEnd,
}: {
  steps: readonly Step[]
  step: number
  onStep: (step: number) => unknown
  onEnd: () => unknown
}) {
  const { title, text } = steps[step - 1] as Step
  const isLast = step === steps.length
  return (
    <Layer label={title} className={styles.tutorial}>
      <div className={styles.tutorialCard}>
        <div aria-live="polite">
          <h2>{title}</h2>
          <p>{text}</p>
        </div>
        {steps.length > 1 && (
          <div className={styles.tutorialDots} role="img" aria-label={`Step ${step} of ${steps.length}`}>
            {steps.map(({ title }, at) => (
              <span key={title} className={classes(at === step - 1 && styles.current)} />
            ))}
          </div>
        )}
        <div className={styles.tutorialButtons}>
          {!isLast && (
            <Button kind="link" data-closes onClick={() => onEnd()}>
              Skip
            </Button>
          )}
          <Button data-closes={isLast || undefined} onClick={() => (isLast ? onEnd() : onStep(step + 1))}>
            {isLast ? 'Got it' : 'Next'}
          </Button>
        </div>
      </div>
    </Layer>
  )
}
