/*
 * Lets a member choose security questions that take effect once a mailed link is opened.
 * readQuestions turns three JSON lists of a request into hashed questions, mailQuestionsLink keeps
 * them as the change of a new link, and openQuestionsLink copies them into the account, which has
 * its old questions until then. resendQuestionsLink puts the same stored change into a fresh link,
 * so the member need not type the answers again.
 */
import type { CallContext } from '@server/dispatch'
import { LINK_CODES, MailedLinks } from '@server/members/links'
import { mail } from '@server/members/mails'
import { hashedQuestions, questionOf } from '@server/members/questions'
import type { Account } from '@server/members/records'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import { parseJson } from '@/model/json'
import type { Inputs } from '@/model/operation'
import type { ProcessSQStructureRec, ProcessSQUpdate } from '@/model/operations/credentials'
import { QUESTIONS_MAIL } from '@/model/operations/credentials'

type Questions = Account['questions']

const links = new MailedLinks<Questions>(QUESTIONS_MAIL)

const RANKS = ['1', '2', '3']

/** The texts of a JSON array; none if it is anything else. */
function textsOf(json: string): string[] {
  const items = parseJson(json)
  // One item that is not a text drops the whole list: ["1", 2] gives none.
  return Array.isArray(items) && items.every(item => typeof item === 'string') ? items : []
}

/** The questions of a request, with their answers hashed. */
export function readQuestions({ QRank, QID, Answer }: ProcessSQStructureRec): Questions {
  const ranks = textsOf(QRank)
  const ids = textsOf(QID)
  const answers = textsOf(Answer)
  // The lists may come in any order. With the ranks ["2", "1", "3"] the positions are 1, 0, 2, so
  // the second id and answer become the first question. A missing rank has position -1 and gives
  // empty texts; of a repeated rank the first one counts.
  return hashedQuestions(RANKS.map(rank => ranks.indexOf(rank)).map(at => ({ id: ids[at] ?? '', answer: answers[at] ?? '' })))
}

/** The link's id goes into the mail alone. Whoever knows it can confirm the questions. */
export function mailQuestionsLink(context: CallContext, account: Account, questions: Questions): void {
  const { id, type, address } = links.create(context, account, account.email, questions)
  const inputs = new URLSearchParams({ EmailNotifID: String(id), EmailAdd: address, Type: type })
  const text = [
    'You have chosen these security questions:',
    ...[...questions.values()].map(question => `• ${questionOf(question.id)}`),
    '\nPlease open this link to confirm them. If it was not you, do not open it, and change your password.',
  ].join('\n')
  mail(context.world, account, 'Confirm your security questions', text, `/RiROZAd2/UpdateOptionsSQ?${inputs}`)
}

/** Mails the account's latest choice again. Needs no session: knowing the old link's id proves that its mail was read. */
export function resendQuestionsLink(context: CallContext, id: number, { To, Type }: ProcessSQStructureRec): void {
  const { world } = context
  const { link } = links.check(world, id, To, Type)
  // The newest link of the account may be a later one than the id names. The result isValid is not
  // looked at, so an expired link can still ask for a new mail.
  const latest = link && links.of(world, link.account).at(-1)
  if (!latest || latest.used)
    throw new Refusal('UnknownLink', 'This link cannot be sent again. Please choose your security questions anew.', 403)
  mailQuestionsLink(context, latest.account, latest.change)
}

export function openQuestionsLink(world: World, { EmailNotifID, EmailAdd, Type }: Inputs<typeof ProcessSQUpdate>) {
  const { isValid, code, link } = links.check(world, EmailNotifID, EmailAdd, Type)
  if (isValid) {
    link.used = true
    // Overwrites key by key, so a question whose key is not in the change stays.
    for (const [rank, question] of link.change) link.account.questions.set(rank, question)
  }
  return { IsSuccess: isValid, MessageCode: code, EmailNotifMessageCodes: LINK_CODES }
}
