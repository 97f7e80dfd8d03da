import { view } from '@/runtime/view'
import { PasswordField } from '@/ui/forms/PasswordField'
import { Button } from '@/ui/kit/Button'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { SecurityQuestionsBlock } from './SecurityQuestionsBlock'

export default view(SecurityQuestionsBlock, block => (
  <FormPage
    title="Your security question"
    action="Confirm"
    disabled={!block.Question.fetched}
    onSubmit={block.OnClickSubmit}
    more={
      <Button kind="link" onClick={block.CallSecQuestionRandom}>
        Ask me another question
      </Button>
    }
  >
    <Fetched query={block.Question}>
      <h2>{block.Question.value?.text}</h2>
      <PasswordField
        label="Your answer"
        holds="answer"
        value={block.SQText}
        onChange={block.OnChangeAnswer}
        error={block.Missing && 'Please enter your answer.'}
      />
    </Fetched>
  </FormPage>
))
