import type { World } from '../world'

/** A notification to a member's phones. */
export interface Push {
  readonly userId: number
  readonly title: string
  readonly message: string
  /** The screen address that a tap opens; may be empty. */
  readonly launchUrl: string
  readonly sendAfter: string
  /** Given when it is sent. Ids grow from one start of the server to the next, so that a phone knows what it has had. */
  id?: number
}

let lastId = 0

/** Sends what has become due. */
export function sendDue(world: World): void {
  for (const push of world.members.pushes) {
    if (push.id || push.sendAfter > world.now()) continue
    lastId = Math.max(lastId + 1, Date.now())
    push.id = lastId
    const to = world.members.accounts.find(({ id }) => id === push.userId)?.email ?? ''
    world.send({ kind: 'push', to, subject: push.title, text: push.message, link: push.launchUrl || undefined })
  }
}

/** The member's notifications that were sent after the one with that id. */
export function pushesFor(world: World, userId: number, after: number) {
  sendDue(world)
  return world.members.pushes
    .filter(push => push.userId === userId && push.id && push.id > after)
    .map(({ id, title, message, launchUrl }) => ({ id, title, message, launchUrl }))
}
