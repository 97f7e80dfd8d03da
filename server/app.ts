/*
 * Builds the HTTP server that takes the app's calls: each one is given a context, matched to an
 * answer by its path, and replied to with outputs or a named error. The answers are gathered once,
 * when the module loads. The world, the request log and the scripts belong to one createServer
 * call, and its routes share them. The testers' routes read or change these three, and a reset
 * replaces them all, so handlers must not hold on to an old world.
 */
import { createHash } from 'node:crypto'
import type { Context } from 'hono'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import { ownPagesOnly } from './access'
import type { RequestBody } from './dispatch'
import { answerCall, answerFinder, rowLimit, takeTime, withoutSecrets } from './dispatch'
import { journeys } from './journeys'
import { sendDue } from './members/pushes'
import { outboxPage } from './outbox'
import { Refusal } from './refusal'
import { newSession } from './session'
import { keepSession, sessionOf } from './sessionCookie'
import { World } from './world'

const OPERATIONS = ['/screenservices/RiROZAd2/*', '/screenservices/Android_back_button/*']
/** The path of another module's operation keeps the module's name. */
const OPERATION_PREFIX = /^\/screenservices\/(RiROZAd2\/)?/
/** The largest real request is an inquiry with an attachment, about 3 MB. */
const MAX_BODY_BYTES = 4_000_000
/** Larger requests are logged without their inputs, or the log would fill the memory. */
const MAX_LOGGED_LENGTH = 100_000

/**
 * Runs on load, so two answers for the same operation stop the server before it takes a request.
 */
const findAnswer = answerFinder(journeys.flatMap(({ answers }) => answers))

/** What a tester wants the next calls of an operation to get. */
interface Script {
  /**
   * The operation's name without its kind, as in 'GetAllImages', or '*' for whichever is called
   * next.
   */
  operation: string
  outputs?: object
  error?: { name?: string; message?: string }
  delay?: number
  times?: number
}

async function readBody(http: Context): Promise<RequestBody> {
  // Broken JSON becomes undefined and so gets the same refusal as null or a bare number.
  const body = await http.req.json().catch(() => undefined)
  if (typeof body !== 'object' || body === null) throw new Refusal('NoJson', 'The request is no JSON object.')
  return body
}

/** The programme's server as the app sees it, and the testers' addresses under `/local/`. */
export function createServer(): Hono {
  const app = new Hono()
  let world = new World()
  let requests: { path: string; inputs: object; error?: string }[] = []
  let scripts: Script[] = []

  const tooLarge = { error: { name: 'TooLarge', message: 'The request is too large.' } }
  // The origin is checked before the size, and both before the routes, which must be registered
  // after this line to be covered.
  app.use(ownPagesOnly, bodyLimit({ maxSize: MAX_BODY_BYTES, onError: http => http.json(tooLarge, 413) }), compress())

  function runScript(operation: string): Script | undefined {
    const script = scripts.find(script => script.operation === operation || script.operation === '*')
    if (!script) return undefined
    // A script with `times` 2 goes to 1 and then to 0, where it is removed; without `times` it
    // serves once. This happens before the throw below, so scripted errors are used up too.
    script.times = (script.times ?? 1) - 1
    if (script.times <= 0) scripts = scripts.filter(other => other !== script)
    if (script.error) throw new Refusal(script.error.name ?? 'Scripted', script.error.message ?? 'The server failed.', 500)
    return script
  }

  app.on('POST', OPERATIONS, async http => {
    // '/screenservices/RiROZAd2/MainFlow/Home/ActionX' becomes 'MainFlow/Home/ActionX', and the
    // place below is then 'MainFlow/Home'.
    const path = http.req.path.replace(OPERATION_PREFIX, '')
    const known = sessionOf(world, http)
    const place = path.split('/').slice(0, -1).join('/')
    const context = { world, session: known ?? newSession(), place, maxRecords: 0, request: '', delay: undefined as number | undefined }
    context.session.userAgent = http.req.header('user-agent') ?? ''
    world.address = new URL(http.req.url).origin
    const logged: (typeof requests)[number] = { path, inputs: {} }
    // Keeps the last 200 calls. The entry is listed before the work starts and filled in later, so
    // refused calls show up as well.
    requests = [...requests.slice(-199), logged]
    try {
      const found = findAnswer(path)
      const body = await readBody(http)
      context.maxRecords = rowLimit(body)
      const text = JSON.stringify(body)
      context.request = createHash('sha256').update(path).update(text).digest('base64')
      if (text.length <= MAX_LOGGED_LENGTH) logged.inputs = withoutSecrets(found.operation.inputs, body.variables ?? body.inputs ?? {})
      // Comes after the path and body checks, so a malformed call uses up no script. Scripted
      // outputs replace answerCall, so the real handler does not run.
      const script = runScript(found.operation.name)
      context.delay = script?.delay
      const outputs = script?.outputs ?? (await answerCall(found, body, context))
      await takeTime(context)
      keepSession(http, context, known)
      return http.json({ outputs, user: context.session.userId })
    } catch (error) {
      // A Refusal goes out under its own name and status. Other errors are printed here, and the
      // app gets a general text.
      const refusal = error instanceof Refusal ? error : new Refusal('ServerFault', 'The server failed.', 500)
      if (refusal !== error) console.error(error)
      logged.error = refusal.name
      return http.json({ error: { name: refusal.name, message: refusal.message }, user: context.session.userId }, refusal.status)
    }
  })

  for (const { routes } of journeys) routes?.(app, () => world)

  app.route(
    '/local/outbox',
    outboxPage(() => {
      // Runs each time the page asks for the outbox, and before it is read, so that what has come
      // due is included.
      sendDue(world)
      return world.outbox
    }),
  )
  app.get('/local/requests', http => http.json(requests))
  app.post('/local/clock', async http => {
    const { seconds } = await http.req.json<{ seconds: number }>()
    // Steps add up: 60 and then 30 put the clock 90 seconds ahead. A value that is no number adds
    // nothing.
    world.ahead += Number(seconds) || 0
    return http.json({ now: world.now() })
  })
  app.post('/local/answers', async http => {
    scripts.push(await http.req.json<Script>())
    return http.json(scripts)
  })
  app.post('/local/reset', http => {
    world = new World()
    requests = []
    scripts = []
    return http.json({})
  })
  return app
}
