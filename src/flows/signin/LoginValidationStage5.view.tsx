import { view } from '@/runtime/view'
import { QuestionPickers } from '@/ui/forms/QuestionPickers'
import { Fetched } from '@/ui/kit/Fetched'
import { LoginValidationStage5 } from './LoginValidationStage5'
import { Stage } from './Stage'

export default view(LoginValidationStage5, screen => (
  <Stage
    signIn={screen.signIn}
    title="Security questions"
    intro="Choose three questions that only you can answer. We ask one of them when we need to know that it is you."
    action="Save"
    disabled={!screen.GetSecurityQuestionsList.fetched}
    onSubmit={screen.OnClickSave}
  >
    <Fetched query={screen.GetSecurityQuestionsList}>
      <QuestionPickers
        questions={screen.GetSecurityQuestionsList.value.SecurityQuestionsList}
        value={screen.Questions}
        onChange={screen.SetSecurityQuestion}
      />
    </Fetched>
  </Stage>
))
