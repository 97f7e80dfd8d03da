import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import { journeyState } from '@server/world'
import type { Inputs } from '@/model/operation'
import { Checkfiletype } from '@/model/operations/contact'
import type { SendEmailCU_FG } from '@/model/operations/verification'
import { oneLine } from '@/model/texts'
import { feedbackMailbox, topics } from './contact'

/** The attached files, in the order in which they came. */
export const attachments = journeyState(() => [] as { readonly name: string; readonly bytes: Uint8Array }[])

const refusal = (message: string) => new Refusal('InquiryRefused', message)

/** Guests may send inquiries too, so they go to the programme's own mailboxes only. The sender's address is just for replies. */
export function mailInquiry(world: World, inquiry: Inputs<typeof SendEmailCU_FG>): { Response: number } {
  const { From, To, FullName, Subject, Content, FileData, FileName, FileType } = inquiry
  if (To !== feedbackMailbox && !topics.some(({ EmailAddress }) => EmailAddress === To))
    throw refusal('Please choose a subject from the list.')
  if (!/^[^\s@]+@[^\s@]+$/.test(From) || Content.trim() === '') throw refusal('Please give your email address and a message.')
  // A line break in a mail's header would start another header.
  const lines = [`Reply to: ${oneLine(FullName)} <${From}>`, '', Content.trim()]
  let link: string | undefined
  if (FileName !== '' || FileData.length > 0) {
    const problem = Checkfiletype({ type: FileType, size: FileData.length })
    if (problem) throw refusal(problem)
    link = `/local/attachments/${attachments(world).push({ name: oneLine(FileName), bytes: FileData })}`
    lines.push('', `Attachment: ${oneLine(FileName)} (${FileType}, ${FileData.length} bytes)`)
  }
  world.send({ kind: 'mail', to: To, subject: oneLine(Subject), text: lines.join('\n'), link })
  return { Response: 1 }
}
