import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { getCookie, setCookie } from 'hono/cookie'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { catalogueAnswers } from './answers/catalogue'
import { homeAnswers } from './answers/home'
import { memberAnswers } from './answers/member'
import { signInAnswers } from './answers/signin'
import { textAnswers } from './answers/texts'
import { verificationAnswers } from './answers/verification'
import { perkImage } from './catalogue/pictures'
import { catalogueDesk } from './catalogue/testers'
import { answerCall, type Body, findAnswer, Refusal, withoutSecrets } from './dispatch'
import { pushesFor, sendDue } from './members/pushes'
import { activate } from './members/registration'
import { outboxPage } from './outbox'
import { World } from './world'

const COOKIE = 'tavo'
/** A member stays signed in over restarts of the phone. */
const KEPT = 90 * 24 * 60 * 60
const find = findAnswer([...catalogueAnswers, ...textAnswers, ...memberAnswers, ...verificationAnswers, ...signInAnswers, ...homeAnswers])

interface Scripted {
  operation: string
  outputs?: object
  error?: { name?: string; message?: string }
  delay?: number
  times?: number
}

/** The programme's server as far as the app can tell, and the testers' addresses beside it. */
export function createServer(): Hono {
  const app = new Hono()
  app.use(compress())
  let world = new World()
  let requests: { path: string; inputs: object; error?: string }[] = []
  let scripted: Scripted[] = []

  async function nextScripted(operation: string): Promise<Scripted | undefined> {
    const script = scripted.find(script => script.operation === operation || script.operation === '*')
    if (!script) return undefined
    script.times = (script.times ?? 1) - 1
    if (script.times <= 0) scripted = scripted.filter(other => other !== script)
    if (script.delay) await new Promise(resolve => setTimeout(resolve, script.delay))
    if (script.error) throw new Refusal(script.error.name ?? 'Scripted', script.error.message ?? 'The server failed.', 500)
    return script
  }

  app.post('/screenservices/RiROZAd2/*', async context => {
    const session = world.session(getCookie(context, COOKIE))
    session.userAgent = context.req.header('user-agent') ?? ''
    const path = context.req.path.slice('/screenservices/RiROZAd2/'.length)
    const entry: (typeof requests)[number] = { path, inputs: {} }
    const reply = (answer: object, status: ContentfulStatusCode = 200) => {
      // A session that holds nothing leaves no trace: a guest's slow answer must not take the cookie from a new member.
      if (session.userId !== 0 || Object.keys(session.progress).length > 0) {
        world.sessions.set(session.id, session)
        setCookie(context, COOKIE, session.id, { httpOnly: true, sameSite: 'Lax', path: '/', maxAge: KEPT })
      }
      return context.json({ ...answer, user: session.userId }, status)
    }
    world.address = new URL(context.req.url).origin
    requests = [...requests.slice(-199), entry]
    try {
      const found = find(path)
      const body: Body = await context.req.json().catch(() => {
        throw new Refusal('NoJson', 'The request is no JSON.')
      })
      if (typeof body !== 'object' || body === null) throw new Refusal('NoJson', 'The request is no JSON object.')
      entry.inputs = withoutSecrets(found.operation.inputs, body.variables ?? body.inputs ?? {})
      const script = await nextScripted(found.operation.name)
      const outputs = script?.outputs ?? answerCall(found, body, world, session)
      return reply({ outputs })
    } catch (error) {
      const refusal = error instanceof Refusal ? error : new Refusal('ServerFault', 'The server failed.', 500)
      if (refusal !== error) console.error(error)
      entry.error = refusal.name
      return reply({ error: { name: refusal.name, message: refusal.message } }, refusal.status)
    }
  })

  app.get('/pictures/perks/:id{\\d+\\.svg}', context => {
    const perk = world.catalogue.perks.get(Number.parseInt(context.req.param('id'), 10))
    return perk ? context.body(new Uint8Array(perkImage(perk.offer)), 200, { 'content-type': 'image/svg+xml' }) : context.notFound()
  })

  app.route(
    '/local/catalogue',
    catalogueDesk(() => world),
  )
  app.route(
    '/local/outbox',
    outboxPage(() => {
      sendDue(world)
      return world.outbox
    }),
  )
  // What the push service would bring to the phone that asks.
  app.get('/local/pushes', context => {
    const userId = world.sessions.get(getCookie(context, COOKIE) ?? '')?.userId ?? 0
    return context.json(pushesFor(world, userId, Number(context.req.query('after')) || 0))
  })
  // Where the link in an activation mail leads.
  app.get('/local/activate/:link', context => {
    activate(world, context.req.param('link'))
    return context.redirect('/RiROZAd2/Login')
  })
  app.get('/local/requests', context => context.json(requests))
  app.post('/local/clock', async context => {
    const { seconds } = await context.req.json<{ seconds: number }>()
    world.ahead += Number(seconds) || 0
    return context.json({ now: world.now() })
  })
  app.post('/local/answers', async context => {
    scripted.push(await context.req.json<Scripted>())
    return context.json(scripted)
  })
  app.post('/local/reset', context => {
    world = new World()
    requests = []
    scripted = []
    return context.json({})
  })
  return app
}
