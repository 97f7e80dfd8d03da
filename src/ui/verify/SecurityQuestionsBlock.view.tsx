import { view } from '../../runtime/view'
import { Form } from '../forms/Form'
import { PasswordField } from '../forms/PasswordField'
import HeaderBack from '../shell/HeaderBack.view'
import { Popup } from '../shell/Popup'
import { SecurityQuestionsBlock } from './SecurityQuestionsBlock'
import './verify.css'

export default view(SecurityQuestionsBlock, block => (
  <div className="verify">
    <HeaderBack />
    <Form className="verify-form" onSubmit={block.OnClickSubmit}>
      <h1>Your security question</h1>
      <p className="verify-question">{block.Question}</p>
      <PasswordField
        label="Your answer"
        holds="answer"
        value={block.SQText}
        onChange={block.OnChangeAnswer}
        error={block.Missing && 'Please enter your answer.'}
      />
      <button type="submit" className="primary" disabled={block.QuestionId === ''}>
        Confirm
      </button>
      <button type="button" className="link" onClick={block.CallSecQuestionRandom}>
        Ask me another question
      </button>
    </Form>
    <Popup popup={block.Popup} OnOk={block.ClosePopup} />
  </div>
))
