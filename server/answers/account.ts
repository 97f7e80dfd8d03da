import { randomUUID } from 'node:crypto'
import { checkCardToAdd } from '@server/account/addCard'
import { historyText, transactionRows, transferProblem, transferRows } from '@server/account/points'
import { answer, takeTime } from '@server/dispatch'
import { cardByNumber, cardsOf, ownCards, statusOf } from '@server/members/cards'
import { addCard } from '@server/members/create'
import { encrypt } from '@server/members/encryption'
import { DONE, outcomeOf, refused, serviceDate } from '@server/members/envelope'
import { mail } from '@server/members/mails'
import { spendProof } from '@server/members/proofs'
import { memberOf, orRefuse, ownAccount, signedIn } from '@server/members/rights'
import { hashSecret } from '@server/members/secrets'
import { endOtherSessions } from '@server/members/signIn'
import { Refusal } from '@server/refusal'
import { accounts, freeCards } from '@server/sample/accounts'
import { journeyState } from '@server/world'
import { AddCardValidationRec } from '@/model/account'
import { ActivationLinkAPIRec } from '@/model/memberService'
import * as account from '@/model/operations/account'

/** In milliseconds. */
const qrSideTime = Number(process.env.VIRTUAL_CARD_TIMEOUT ?? 30_000)

const [ana] = accounts
const unusedCard = { number: '5888010020266056', type: '1', since: -1, expires: 1094, earned: 0, balance: 0, spending: 0 } as const
journeyState(world => addCard(world, world.members, unusedCard, ana.holder))

export const hints = [
  'Cards to add to an account, with name and birth date. The last one has no history yet:',
  ...[freeCards[0], freeCards[1], { ...unusedCard, holder: ana.holder }].map(
    ({ number, holder }) => `  ${number.padEnd(20)} ${holder.firstName} ${holder.initial} ${holder.lastName}, ${serviceDate(holder.born)}`,
  ),
]

export const answers = [
  // ---- Account page

  answer(account.GetServerDate, (_, { world }) => ({ DateTime: world.now() })),
  answer(account.GetTotalSpending, ({ CardNumber }, context) => ({
    TotalAmount: orRefuse(ownCards(context, CardNumber)[0]).spending,
    Success: true,
    // The stores report once a night.
    RefreshDate: context.world.day(-1),
  })),
  answer(account.VirtualTimeout, () => ({ SetTimeout: qrSideTime })),

  // ---- Removing, adding and blocking cards

  answer(account.RemoveCard, async ({ cardnum, email }, context) => {
    const member = signedIn(context, email)
    spendProof(context, member, 'UC', { cards: cardnum })
    await takeTime(context)
    const card = ownCards(context, cardnum)[0]
    const reply = (outcome: typeof DONE) => ({
      Response: ActivationLinkAPIRec({ ...outcome, Email: member.email, FirstName: member.firstName }),
    })
    if (!card) return reply(refused('This card does not belong to your account.'))
    card.owner = undefined
    if (cardsOf(context.world, member).length > 0) return reply(DONE)
    // This session stays, for the last mail and the sign-out.
    Object.assign(member, { deactivated: true, facebook: '', google: '' })
    endOtherSessions(context, member)
    return reply({ MessageCode: account.REMOVED, MessageText: 'The account is deactivated.' })
  }),
  answer(account.SendEmailRC, ({ To, Cardnumber, CardType }, context) => {
    const text = `Your ${CardType} card ${Cardnumber} has been removed from your account. If it was not you, please call us at once.`
    mail(context.world, orRefuse(ownAccount(context, To)), 'A card has been removed from your account', text)
    return {}
  }),
  answer(account.SendEmailDA, ({ To }, context) => {
    const text =
      'You have removed your last card, so your account is deactivated. The card keeps its points, and you can register it again.'
    mail(context.world, orRefuse(ownAccount(context, To)), 'Your account has been deactivated', text)
    return {}
  }),
  answer(account.DeleteUser, ({ Id }, context) => {
    const member = orRefuse(memberOf(context))
    if (member.id !== Id || !member.deactivated) throw new Refusal('NotAllowed', 'Only your own deactivated account can be deleted.', 403)
    // Of a user, the application server keeps only this password.
    member.sessionPassword = hashSecret(randomUUID())
    return {}
  }),
  answer(account.AddCardValidation, ({ cardnum, cardname, email, dob }, context) => {
    const member = signedIn(context, email)
    const outcome = checkCardToAdd(context, cardnum, cardname, dob)
    return { Response: AddCardValidationRec({ CardNumber: cardnum, CardName: cardname, Email: member.email, DOB: dob, ...outcome }) }
  }),
  answer(account.FetchDataAction, (_, context) => {
    const numbers = cardsOf(context.world, signedIn(context)).map(({ number }) => ({ CardNumber: encrypt(number) }))
    const [only] = numbers
    return only && numbers.length === 1 ? { SingleRecord: only } : { MultipleRecord: numbers, RowNumber: Math.max(0, numbers.length - 1) }
  }),

  // ---- Points

  answer(account.PointsTransferChecker, ({ emailaddress, sourceCardNo, DestCardNo }, context) => {
    const { world } = context
    signedIn(context, emailaddress)
    const [from, to] = [ownCards(context, sourceCardNo)[0], cardByNumber(world, DestCardNo)]
    const problem = transferProblem(world, from, to)
    const { MessageCode, MessageText } = outcomeOf(problem)
    return {
      ResponseCode: MessageCode,
      ResponseText: MessageText,
      ResponseDestName: problem ? '' : (to?.name ?? ''),
      SourceStatus: from ? statusOf(world, from) : '',
      DestinationStatus: to ? statusOf(world, to) : '',
    }
  }),
  ...(
    [
      [account.ActionTransactionHistory, transactionRows],
      [account.PointsTransferHistory, transferRows],
    ] as const
  ).map(([operation, rowsOf]) =>
    answer(operation, ({ cardnum, maxtrancount, sort }, context) => {
      const [card] = ownCards(context, cardnum)
      if (!card) return { Response: JSON.stringify(refused('This card does not belong to your account.')) }
      return { Response: historyText(rowsOf(context.world, card), maxtrancount, sort) }
    }),
  ),
]
