import { Layer } from '../../runtime/Layer'
import './Tutorial.css'

interface Step {
  readonly title: string
  readonly text: string
}

/** Shows a first visitor around, one step after the other. Steps count from 1. */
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
    <Layer label={title} className="tutorial">
      <div className="tutorial-card">
        <div aria-live="polite">
          <h2>{title}</h2>
          <p>{text}</p>
        </div>
        <div className="tutorial-dots" role="img" aria-label={`Step ${step} of ${steps.length}`}>
          {steps.map(({ title }, at) => (
            <span key={title} className={at === step - 1 ? 'current' : ''} />
          ))}
        </div>
        <div className="tutorial-buttons">
          {!isLast && (
            <button type="button" className="link" data-closes onClick={() => onEnd()}>
              Skip
            </button>
          )}
          <button type="button" className="primary" data-closes={isLast || undefined} onClick={() => (isLast ? onEnd() : onStep(step + 1))}>
            {isLast ? 'Got it' : 'Next'}
          </button>
        </div>
      </div>
    </Layer>
  )
}
