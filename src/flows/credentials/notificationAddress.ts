import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import type { Inputs } from '@/model/operation'
import { UpdateEmailPreferSendEmail } from '@/model/operations/credentials'
import { GenHashCode_Lib } from '@/model/operations/profile'
import { UserException } from '@/runtime/errors'
import { sendChange } from '@/runtime/sendChange'
import type { Call } from '@/runtime/server'

type Request = Omit<Inputs<typeof UpdateEmailPreferSendEmail>, 'hashcode'>

/** Asks the server to mail the confirmation link to the new address. Throws its reason if it refuses. The link carries the hash of `hashedTexts`. */
export async function SendEmailForUpdEmailPref(call: Call, request: Request, hashedTexts: readonly string[]): Promise<void> {
  const { HashCode } = await call(GenHashCode_Lib, { Input_Param: hashedTexts.join('') })
  const sent = await sendChange(() => call(UpdateEmailPreferSendEmail, { ...request, hashcode: HashCode }))
  if (sent.outcome !== 'made') throw new UserException(problemOf(sent, pleaseRepeat('the link was sent')))
}
