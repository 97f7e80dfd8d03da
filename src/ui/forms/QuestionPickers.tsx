import type { SecurityDetailsRec } from '@/model/memberService'
import { SelectField } from '@/ui/kit/Field'
import { PasswordField } from './PasswordField'
import type { ChosenQuestion, ChosenQuestions } from './questions'

interface PickerProps extends ChosenQuestion {
  /** What this list offers; the questions chosen in the other lists are left out. */
  questions: readonly SecurityDetailsRec[]
  position: number
  markEmpty: boolean
  onChange: (QId: string, answer: string) => void
}

const NONE = { value: '', text: '--Select Question--' }

const QuestionPicker = ({ position, questions, QId, answer, markEmpty, onChange }: PickerProps) => (
  <>
    <SelectField
      label={`Question ${position}`}
      options={[NONE, ...questions.map(question => ({ value: question.QId, text: question.Question }))]}
      value={QId}
      error={markEmpty && QId === ''}
      onChange={chosen => onChange(chosen, '')}
    />
    <PasswordField
      holds="answer"
      label={`Answer ${position}`}
      value={answer}
      error={markEmpty && answer.trim() === ''}
      onChange={text => onChange(QId, text)}
    />
  </>
)

interface Props {
  /** All questions to choose from. */
  questions: readonly SecurityDetailsRec[]
  value: ChosenQuestions
  /** Marks the lists and answers that are still empty. */
  markEmpty?: boolean
  /** Choosing another question clears the answer. */
  onChange: (position: number, QId: string, answer: string) => void
}

/** Different questions with their answers, one below the other; positions count from 1. */
export function QuestionPickers({ questions, value, markEmpty = false, onChange }: Props) {
  return value.map((chosen, index) => {
    const elsewhere = value.filter((_, other) => other !== index).map(other => other.QId)
    return (
      <QuestionPicker
        // biome-ignore lint/suspicious/noArrayIndexKey: a list is its position
        key={index}
        {...chosen}
        questions={questions.filter(question => !elsewhere.includes(question.QId))}
        position={index + 1}
        markEmpty={markEmpty}
        onChange={(QId, answer) => onChange(index + 1, QId, answer)}
      />
    )
  })
}
