/*
 * Stands in for a push service: it hands out the settings, stores the notifications that the app
 * sends, and lets the simulated phone fetch them. A member can send notifications only to himself,
 * and they wait in world.members.pushes until the phone polls.
 */
import { randomUUID } from 'node:crypto'
import { answer } from '@server/dispatch'
import { pushesFor } from '@server/members/pushes'
import { memberOf, orRefuse } from '@server/members/rights'
import { senderOf } from '@server/sessionCookie'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { Func_GetSiteProperties, SendPushNotificationToUserId } from '@/model/operations/home'

const { PUSH_APP_ID, PUSH_REST_KEY, PUSH_SCHEME } = process.env

/** The push service's settings. If no key is configured, any key is accepted, because phones keep the first one they got. */
export const pushSettings = {
  AppID: PUSH_APP_ID ?? 'tavo-local',
  RestAPIKey: PUSH_REST_KEY ?? randomUUID(),
  PNotifDeeplinkScheme: PUSH_SCHEME ?? 'tavo',
}

/**
 * Picks the English text, or an empty one if there is none, which lets the caller choose its own
 * default title.
 */
const english = (texts: readonly { Lang: string; Value: string }[]) => texts.find(({ Lang }) => Lang === 'en')?.Value ?? ''

/** Stands in for the push service: the simulated phone polls this address. */
export function routes(app: Hono, world: () => World): void {
  // A missing or unreadable "after" becomes NaN and then 0, so the phone starts from the
  // beginning. A caller who is not signed in polls as user 0.
  app.get('/local/pushes', http => http.json(pushesFor(world(), senderOf(world(), http)?.id ?? 0, Number(http.req.query('after')) || 0)))
}

export const answers = [
  answer(Func_GetSiteProperties, (_, context) => {
    // The settings contain the key, so they are given to signed-in members only.
    orRefuse(memberOf(context))
    return { OutSiteProperties: pushSettings }
  }),
  answer(SendPushNotificationToUserId, (push, context) => {
    // Holds the first problem found, or a falsy value if there is none. The key is compared only
    // if one is configured.
    const problem =
      (push.UserId !== memberOf(context)?.id && 'Notifications go to the signed-in member only.') ||
      (PUSH_REST_KEY && push.OneSignalRestAPIKey !== PUSH_REST_KEY && 'The key is wrong.')
    if (problem) return { ErrorResponse: [{ Text: { Value: problem } }] }
    const { Application, TargetScreen, Parameters } = push.DeepLink
    // URLSearchParams encodes names and values, so a parameter that contains & or = cannot break
    // the link.
    const inputs = new URLSearchParams(Parameters.map(({ Key, Value }) => [Key, Value]))
    // Application Shop, screen Perk and parameter id 7 give /Shop/Perk?id=7. Without parameters
    // the question mark is left out too.
    context.world.members.pushes.push({
      userId: push.UserId,
      title: english(push.Subtitle) || 'TAVO',
      message: english(push.Message),
      launchUrl: TargetScreen && `/${Application}/${TargetScreen}${inputs.size > 0 ? `?${inputs}` : ''}`,
      sendAfter: push.SendAfter,
    })
    return { Success: true }
  }),
]
