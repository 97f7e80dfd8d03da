import { IonIcon } from '@ionic/react'
import { chevronDownOutline } from 'ionicons/icons'
import { useId } from 'react'
import type { SecurityDetailsRec } from '../../model/memberService'
import { PasswordField } from './PasswordField'

export interface ChosenQuestion {
  /** What this list offers; the questions chosen in the other lists are left out. */
  readonly questions: readonly SecurityDetailsRec[]
  readonly QId: string
  readonly answer: string
}

interface PickerProps extends ChosenQuestion {
  position: number
  onChange: (QId: string, answer: string) => void
}

const NONE = '--Select Question--'

function QuestionPicker({ position, questions, QId, answer, onChange }: PickerProps) {
  const id = useId()
  return (
    <div className="question">
      <div className="field">
        <label htmlFor={id}>Question {position}</label>
        {/* The phone's own list, under a text of ours: a select would cut a long question off. */}
        <div className="field-box">
          <span aria-hidden className="question-text">
            {questions.find(question => question.QId === QId)?.Question ?? NONE}
          </span>
          <IonIcon aria-hidden icon={chevronDownOutline} />
          <select id={id} value={QId} onChange={event => onChange(event.target.value, '')}>
            <option value="">{NONE}</option>
            {questions.map(question => (
              <option key={question.QId} value={question.QId}>
                {question.Question}
              </option>
            ))}
          </select>
        </div>
      </div>
      <PasswordField holds="answer" label={`Answer ${position}`} value={answer} onChange={text => onChange(QId, text)} />
    </div>
  )
}

interface Props {
  value: readonly ChosenQuestion[]
  /** Another question comes with an empty answer. */
  onChange: (position: number, QId: string, answer: string) => void
}

/** Different questions with their answers, one below the other; positions count from 1. */
export function QuestionPickers({ value, onChange }: Props) {
  return value.map((chosen, index) => {
    const elsewhere = value.filter((_, other) => other !== index).map(other => other.QId)
    return (
      <QuestionPicker
        // biome-ignore lint/suspicious/noArrayIndexKey: a list is its position
        key={index}
        {...chosen}
        questions={chosen.questions.filter(question => !elsewhere.includes(question.QId))}
        position={index + 1}
        onChange={(QId, answer) => onChange(index + 1, QId, answer)}
      />
    )
  })
}
