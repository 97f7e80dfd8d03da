import { observer } from 'mobx-react-lite'
import { ATTACHMENT_TYPES } from '@/model/operations/contact'
import { bind } from '@/runtime/view'
import { SelectField, TextArea } from '@/ui/kit/Field'
import { FileField } from '@/ui/kit/FileField'
import type { Mask } from '@/ui/kit/mask'
import { TextField } from '@/ui/kit/TextField'
import TermsCondition from '@/ui/shell/terms/TermsCondition.view'
import { type Inquiry, LONGEST_NAME } from './Inquiry'
import { atMost, emailAddress } from './masks'

interface Props {
  inquiry: Inquiry
  nameMask?: Mask
  /** Lets the screen refuse a change of the message. */
  onMessage?: (text: string) => void
  /** What the message may hold. */
  messageNote?: string
  messageRows?: number
  messageLength?: number
  /** Runs after the terms were ticked or unticked. */
  onTerms?: () => unknown
}

const anyName = atMost(LONGEST_NAME)
const ACCEPTED = ATTACHMENT_TYPES.filter(type => type.includes('/')).join(',')

export const InquiryFields = observer(({ inquiry, nameMask, onMessage, messageNote, messageRows = 5, messageLength, onTerms }: Props) => {
  const { errors } = inquiry
  const message = bind(inquiry, 'MessageContent')
  return (
    <>
      <TextField
        label="Name"
        autoComplete="name"
        autoCapitalize="words"
        mask={nameMask ?? anyName}
        value={inquiry.NameVar}
        error={errors.name}
        onChange={text => inquiry.editName(text)}
        onLeave={() => inquiry.LimitText()}
      />
      <TextField
        label="Email address"
        inputMode="email"
        autoComplete="email"
        mask={emailAddress}
        error={errors.email}
        {...bind(inquiry, 'Email')}
      />
      <SelectField
        label="Subject"
        options={inquiry.topics().map(({ Id, Label }) => ({ value: Id, text: Label }))}
        error={errors.topic}
        {...bind(inquiry, 'TopicId')}
      />
      <TextArea
        label="Message"
        rows={messageRows}
        maxLength={messageLength}
        note={messageNote}
        error={errors.message}
        value={message.value}
        onChange={onMessage ?? message.onChange}
      />
      <FileField label="Attachment (optional, up to 2 MB)" accept={ACCEPTED} error={inquiry.fileError} {...bind(inquiry, 'File')} />
      <TermsCondition
        TriggerPopup={() => {
          inquiry.toggleTerms()
          return onTerms?.()
        }}
      />
    </>
  )
})
