import type { World } from '@server/world'

let lastId = 0

/** Sends the notifications that are due. */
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
