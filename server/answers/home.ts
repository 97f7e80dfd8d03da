import { randomUUID } from 'node:crypto'
import { Func_GetSiteProperties, SendPushNotificationToUserId } from '../../src/model/operations/home'
import { answer } from '../dispatch'
import { memberOf, must } from '../members/rights'

const { PUSH_APP_ID, PUSH_REST_KEY, PUSH_SCHEME } = process.env

/** How to reach the push service. Without a key from the settings, any will do: phones keep the first one that they get. */
export const pushSettings = {
  AppID: PUSH_APP_ID ?? 'tavo-local',
  RestAPIKey: PUSH_REST_KEY ?? randomUUID(),
  PNotifDeeplinkScheme: PUSH_SCHEME ?? 'tavo',
}

const english = (texts: readonly { Lang: string; Value: string }[]) => texts.find(({ Lang }) => Lang === 'en')?.Value ?? ''

export const homeAnswers = [
  answer(Func_GetSiteProperties, (_, visit) => {
    must(memberOf(visit))
    return { OutSiteProperties: pushSettings }
  }),
  answer(SendPushNotificationToUserId, (push, visit) => {
    const problem =
      (push.UserId !== memberOf(visit)?.id && 'Notifications go to the signed-in member only.') ||
      (PUSH_REST_KEY && push.OneSignalRestAPIKey !== PUSH_REST_KEY && 'The key is wrong.')
    if (problem) return { ErrorResponse: [{ Text: { Value: problem } }] }
    const { Application, TargetScreen, Parameters } = push.DeepLink
    const inputs = new URLSearchParams(Parameters.map(({ Key, Value }) => [Key, Value]))
    visit.world.members.pushes.push({
      userId: push.UserId,
      title: english(push.Subtitle) || 'TAVO',
      message: english(push.Message),
      launchUrl: TargetScreen && `/${Application}/${TargetScreen}${inputs.size > 0 ? `?${inputs}` : ''}`,
      sendAfter: push.SendAfter,
    })
    return { Success: true }
  }),
]
