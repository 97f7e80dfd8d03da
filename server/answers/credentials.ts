/*
 * Handles changes to a member's login address, password, security questions, notification address
 * and linked social networks. Several changes take two steps: one call mails a link for the
 * signed-in member, and a later call opens the link using only the world and the link, without the
 * session. After a change of the login address, the reply reads the address from the account
 * again, so it carries the one that is then in force.
 */
import { promoCategories } from '@server/catalogue/shops'
import { changeLoginAddress, mailAddressLink, openAddressLink } from '@server/credentials/loginAddress'
import { mailQuestionsLink, openQuestionsLink, readQuestions, resendQuestionsLink } from '@server/credentials/newQuestions'
import { dropNotificationAddress, mailNotificationLink, notificationLinkRoute } from '@server/credentials/notificationAddress'
import { answer } from '@server/dispatch'
import { DONE, refused } from '@server/members/envelope'
import { questions, randomQuestionReply } from '@server/members/questions'
import { signedIn } from '@server/members/rights'
import { linkedNetworks } from '@server/members/signIn'
import type { SecurityQuestionListAPIRec } from '@/model/memberService'
import { AccountDetailAPIRec } from '@/model/memberService'
import * as credentials from '@/model/operations/credentials'

export const routes = notificationLinkRoute

/**
 * The app names a network by number, while the account stores the linked address under the
 * network's name. Both names must therefore be fields of the account.
 */
const NETWORKS = new Map<string, 'facebook' | 'google'>([
  ['1', 'facebook'],
  ['2', 'google'],
])

/**
 * Removes the questions chosen in the two other lists, so that no question can be picked twice. An
 * entry without an id stays in any case, even if another list has nothing selected. With questions
 * 4 and 6 chosen elsewhere, those two disappear and the rest keep their order.
 */
const without = (all: SecurityQuestionListAPIRec, ...ids: string[]) => ({
  ...all,
  SecQuestionList: all.SecQuestionList.filter(({ QId }) => QId === '' || !ids.includes(QId)),
})

export const answers = [
  // ---- Login address and password

  answer(credentials.ActionChangeEmail, ({ email, newemail }, context) => ({
    Response: credentials.LoginAPIRec({ ...changeLoginAddress(context, email, newemail), Email: signedIn(context).email }),
  })),
  answer(credentials.SendEmailCEMAIL, ({ To }, context) => {
    // The account is looked up with the address from the request, but the mail is prepared for the
    // account that signedIn returns.
    mailAddressLink(context, signedIn(context, To))
    return { Response: true }
  }),
  answer(credentials.ValidateEmail, (link, { world }) => ({ Response: openAddressLink(world, link) })),
  answer(credentials.PasswordChangeQuestion, (_, context) => ({
    Response: randomQuestionReply(context, signedIn(context).email, 'CP', '-'),
  })),

  // ---- Security questions

  answer(credentials.InitializeFields, (_, context) => {
    const account = signedIn(context)
    // The questions are stored under the ranks 1 to 3. A rank without a question gives undefined,
    // which the defaults replace, so the reply always has three texts.
    const [CurrentSecQ1 = '', CurrentSecQ2 = '', CurrentSecQ3 = ''] = ['1', '2', '3'].map(rank => account.questions.get(rank)?.id)
    return {
      SecQueList: { ...DONE, SecQuestionList: questions },
      CurrentSecQ1,
      CurrentSecQ2,
      CurrentSecQ3,
      FirstNameIni: account.firstName,
    }
  }),
  answer(credentials.UpdateSec1QList, it => ({ SecQ1CurrentList: without(it.SecList, it.SelectedQ2Id, it.SelectedQ3Id) })),
  answer(credentials.UpdateSec2QList, it => ({ SecQ2CurrentList: without(it.SecList, it.SelectedQ1Id, it.SelectedQ3Id) })),
  answer(credentials.UpdateSec3QList, it => ({ SecQ3CurrentList: without(it.SecList, it.SelectedQ1Id, it.SelectedQ2Id) })),
  answer(credentials.ProcessSQEmailMember, ({ ProcessSQStructure: request }, context) => {
    // The arguments are evaluated first, so nothing is mailed if signedIn or readQuestions throws.
    mailQuestionsLink(context, signedIn(context, request.To), readQuestions(request))
    return {}
  }),
  answer(credentials.ProcessSQEmailMemberUpdate, ({ EmailNotifID, ProcessSQStructure }, context) => {
    // The notification's id arrives as text and is needed as a number to find the earlier mail.
    resendQuestionsLink(context, Number(EmailNotifID), ProcessSQStructure)
    return {}
  }),
  ...[credentials.ProcessSQUpdate, credentials.GetProcessedSQUpdate].map(check =>
    answer(check, (link, { world }) => openQuestionsLink(world, link)),
  ),

  // ---- Preferences

  answer(credentials.UpdateEmailPreferSendEmail, (request, context) => ({
    Response: AccountDetailAPIRec({ Email: request.email, ...mailNotificationLink(context, request) }),
  })),
  answer(credentials.PromoCategoryList, () => ({ CategoryList: promoCategories })),
  answer(credentials.FetchSocialPreference, (_, context) => ({ SocialNetwork: linkedNetworks(signedIn(context)) })),
  answer(credentials.SocialNetworkUnlink, ({ email, sociallink }, context) => {
    const account = signedIn(context, email)
    // Only 1 and 2 are known. Any other value gives undefined, and the account is left as it is.
    const network = NETWORKS.get(sociallink)
    if (network) {
      // Must run before the next line, because it needs the linked address that the next line
      // clears.
      dropNotificationAddress(context.world, account, account[network])
      account[network] = ''
    }
    // Unlinking a network that was not linked also counts as done, since only the network's number
    // is checked.
    const outcome = network ? DONE : refused('There is no such social network.')
    return { Response: credentials.SocialNetworkUnlinkRec({ Email: email, SocialLink: sociallink, ...outcome }) }
  }),
]
