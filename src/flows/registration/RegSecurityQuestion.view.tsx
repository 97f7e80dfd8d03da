/*
 * Shows the pickers for the security questions inside the registration steps. NEXT stays disabled
 * until the list is fetched, since there is nothing to choose before. The list is read even while
 * the query is pending, because JSX children are evaluated before Fetched receives them.
 */
import { view } from '@/runtime/view'
import { QuestionPickers } from '@/ui/forms/QuestionPickers'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { RegistrationSteps } from '@/ui/verify/RegistrationSteps'
import { RegSecurityQuestion } from './RegSecurityQuestion'

export default view(RegSecurityQuestion, screen => (
  <FormPage
    actions={<RegistrationSteps current="details" />}
    title="We Value Your Security"
    intro={
      <>
        <p>Please choose your security question.</p>
        <p>If your account has questions already, it keeps those.</p>
      </>
    }
    action="NEXT"
    disabled={!screen.FetchSeqQueAPI.fetched}
    onSubmit={screen.NEXTOnClick}
  >
    <Fetched query={screen.FetchSeqQueAPI}>
      <QuestionPickers
        questions={screen.FetchSeqQueAPI.value.Response.SecQuestionList}
        value={screen.Questions}
        onChange={screen.SetSecurityQuestion}
      />
    </Fetched>
  </FormPage>
))
