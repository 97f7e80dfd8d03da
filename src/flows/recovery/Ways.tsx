/*
 * Two clickable rows that leave the next step to the caller's onClick. The code row shows its note
 * when it has a number: an empty mobile yields no note.
 */
import { helpCircleOutline, lockClosedOutline } from '@/ui/kit/icons'
import { LinkRow } from '@/ui/kit/Rows'

/** The methods of verification that both recoveries offer. */

export const CodeRow = ({ mobile, onClick }: { mobile: string; onClick: () => unknown }) => (
  <LinkRow icon={lockClosedOutline} text="One Time Password (OTP)" note={mobile && `By text message to ${mobile}`} onClick={onClick} />
)

export const QuestionRow = ({ onClick }: { onClick: () => unknown }) => (
  <LinkRow icon={helpCircleOutline} text="Security Question" note="Answer one of your questions" onClick={onClick} />
)
