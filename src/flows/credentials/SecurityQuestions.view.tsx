/*
 * Draws the form for three security questions from the state of SecurityQuestions, which also
 * takes each change and the save. The query InitializeFields gates the page: until it is fetched
 * saving is disabled, and its value supplies the questions on offer.
 */
import { view } from '@/runtime/view'
import { QuestionPickers } from '@/ui/forms/QuestionPickers'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { SecurityQuestions } from './SecurityQuestions'

export default view(SecurityQuestions, screen => (
  <FormPage
    title="Security Questions"
    intro="Choose three questions that only you can answer. We mail you a link to confirm them."
    action="Save changes"
    disabled={!screen.InitializeFields.fetched}
    onSubmit={screen.OnClickSave}
  >
    <Fetched query={screen.InitializeFields}>
      <QuestionPickers
        questions={screen.InitializeFields.value.SecQueList.SecQuestionList}
        value={screen.Questions}
        markEmpty={screen.MarkEmpty}
        onChange={screen.SecQueOnChange}
      />
    </Fetched>
  </FormPage>
))
