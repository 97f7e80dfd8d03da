/*
 * Sends requests straight to the server object, without opening a port, and checks the replies. It
 * covers refusals by name, access from other hosts and origins, scripted answers, and whether each
 * declared operation is answered. Each test starts with a new server, so worlds, logs and scripts
 * do not carry over. Most refusal cases start from one valid body and spoil a single thing in it,
 * so that the expected error has one cause.
 */
import { beforeEach, expect, test } from 'vitest'
import { toJson } from '@/model/json'
import type { AnyOperation } from '@/model/operation'
import { GetAllImages } from '@/model/operations/catalogue'
import { GetPromptMessages, String_Join, String_Split } from '@/model/operations/member'
import { createServer } from './app'
import { answer, answerFinder } from './dispatch'

let server: ReturnType<typeof createServer>
beforeEach(() => {
  server = createServer()
})

const path = '/screenservices/RiROZAd2/ActionGetAllImages'
/**
 * The version and the default inputs come from the declaration, so this body stays valid when the
 * operation changes.
 */
const good = { version: GetAllImages.version, inputs: toJson(GetAllImages.inputs, GetAllImages.inputs()) }
/**
 * A string is sent as it stands, which lets a case send broken JSON. Other values are encoded, so
 * null arrives as valid JSON that is no object.
 */
const post = (body: unknown, to = path) =>
  server.request(to, { method: 'POST', body: typeof body === 'string' ? body : JSON.stringify(body) })

/**
 * As text and delimiters this makes 12,500 × 12,500 = 156,250,000, far above the limit of 100,000.
 * The body itself has only about 25,000 characters, so the refusal comes from the operation and
 * not from the body limit.
 */
const manyCommas = ','.repeat(12_500)

// The row limit `{ toString: 1 }` cannot be converted to a number or text without a TypeError,
// which would show as a server fault instead of WrongInput.
test.each([
  ['no JSON', 'no json', path, 400, 'NoJson'],
  ['null', null, path, 400, 'NoJson'],
  ['a wrong token', { ...good, version: 'old' }, path, 409, 'WrongVersion'],
  ['an unknown input', { ...good, inputs: { Requests: {} } }, path, 400, 'UnknownInput'],
  [
    'a fraction for a whole number',
    { version: GetPromptMessages.version, inputs: { Id: 1.5 } },
    path.replace('ActionGetAllImages', 'ssGetPromptMessages'),
    400,
    'WrongInput',
  ],
  ['a row limit that is an object', { ...good, maxRecords: { toString: 1 } }, path, 400, 'WrongInput'],
  [
    'a text with very many delimiters',
    { version: String_Split.version, inputs: { Text: manyCommas, Delimiters: manyCommas } },
    path.replace('GetAllImages', 'String_Split'),
    413,
    'TooLarge',
  ],
  [
    'a list that joins to a huge text',
    { version: String_Join.version, inputs: { List: Array(50_000).fill({}), Separator: manyCommas } },
    path.replace('GetAllImages', 'String_Join'),
    413,
    'TooLarge',
  ],
  ['a body of 20 MB', { ...good, padding: 'x'.repeat(20_000_000) }, path, 413, 'TooLarge'],
  ['an unknown path', good, '/screenservices/RiROZAd2/ActionNothing', 404, 'UnknownOperation'],
])('%s is refused by name', async (_, body, to, status, name) => {
  const response = await post(body, to)
  expect(response.status).toBe(status)
  // The message must hold a word, a space and a final full stop, so a bare error name does not
  // pass.
  expect(await response.json()).toMatchObject({ error: { name, message: expect.stringMatching(/\w+ .*\.$/) } })
})

test('one operation answers under the path of the module and of every screen', async () => {
  // The server turns MainFlow/Home into the place of the call, which must not change the outputs.
  const [module, screen] = await Promise.all([post(good), post(good, '/screenservices/RiROZAd2/MainFlow/Home/ActionGetAllImages')])
  expect(await screen.json()).toEqual(await module.json())
})

// Host and origin are checked separately: a foreign host is refused even without an origin header.
// Browsers send the text 'null' for an origin they will not name, and it counts as foreign.
test.each([
  ['http://localhost:3000', {}, 200],
  ['http://127.0.0.1:3000', { origin: 'http://127.0.0.1:3000' }, 200],
  ['http://evil.example:3000', {}, 403],
  ['http://localhost:3000', { origin: 'http://evil.example' }, 403],
  ['http://localhost:3000', { origin: 'null' }, 403],
])('the outbox at %s with %o answers %i', async (host, headers, status) => {
  expect((await server.request(`${host}/local/outbox`, { headers })).status).toBe(status)
})

test.each([
  ['capacitor://localhost', '/screenservices/RiROZAd2/ActionGET_ALL_CATEGORIES', 'capacitor://localhost'],
  ['https://localhost', '/local/outbox', null],
  ['https://evil.example', '/screenservices/RiROZAd2/ActionGET_ALL_CATEGORIES', null],
])('a page at %s that asks for %s is allowed as %s, and never with cookies', async (origin, path, allowed) => {
  // This is the question a browser asks before a cross-origin POST. A missing header reads as
  // null, which means not allowed.
  const { headers } = await server.request(path, { method: 'OPTIONS', headers: { origin, 'access-control-request-method': 'POST' } })
  expect(headers.get('access-control-allow-origin')).toBe(allowed)
  expect(headers.has('access-control-allow-credentials')).toBe(false)
})

test('an operation that is answered twice stops the server from starting', () => {
  expect(() => answerFinder([answer(GetAllImages, () => ({})), answer(GetAllImages, () => ({}))])).toThrow('GetAllImages')
})

test('testers script the next answers', async () => {
  await server.request('/local/answers', {
    method: 'POST',
    body: JSON.stringify({ operation: 'GetAllImages', error: { message: 'Closed for today.' }, times: 2 }),
  })
  // The awaits run one after another, so the first two calls use up the script and the third gets
  // the real answer.
  expect([(await post(good)).status, (await post(good)).status, (await post(good)).status]).toEqual([500, 500, 200])
})

test('every operation that the app declares has an answer', async () => {
  // Loads each module in the folder, so a new operations file is covered without a change here.
  const modules = import.meta.glob<Record<string, unknown>>('../src/model/operations/*.ts', { eager: true })
  const operations = Object.values(modules)
    .flatMap(Object.values)
    .filter((found): found is AnyOperation => typeof found === 'object' && 'version' in found && 'kind' in found)
  // If the pattern matched no files, the list would be empty and the last check would pass without
  // testing anything.
  expect(operations).toContain(GetAllImages)
  // The empty body may well be refused, but the path is looked up before the body is read, so 404
  // still means that there is no answer.
  const answers = await Promise.all(
    operations.map(({ place, kind, name }) => post({}, `/screenservices/RiROZAd2/${place && `${place}/`}${kind}${name}`)),
  )
  expect(operations.filter((_, index) => answers[index]?.status === 404).map(({ name }) => name)).toEqual([])
})
