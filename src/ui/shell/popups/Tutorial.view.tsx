import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Layer } from '@/ui/kit/Layer'
import { Tutorial } from './Tutorial'
import styles from './Tutorial.module.css'

export interface TutorialStep {
  readonly title: string
  readonly text: string
}

interface Slots {
  steps: readonly TutorialStep[]
  /** Drawn only after the tutorial, so that two overlays are never open at once. */
  children?: ReactNode
}

export default view(Tutorial, (tutorial, { steps, children }: Slots) => {
  if (!tutorial.DisplayTutorial) return tutorial.isSeen && children
  const step = tutorial.StepCounter
  const { title, text } = steps[step - 1] as TutorialStep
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
            <Button kind="link" data-closes onClick={tutorial.EndTutorial}>
              Skip
            </Button>
          )}
          <Button data-closes={isLast || undefined} onClick={() => (isLast ? tutorial.EndTutorial() : tutorial.ShowStep(step + 1))}>
            {isLast ? 'Got it' : 'Next'}
          </Button>
        </div>
      </div>
    </Layer>
  )
})
