// @vitest-environment happy-dom
import { Capacitor, CapacitorHttp } from '@capacitor/core'
import { SocialLogin } from '@capgo/capacitor-social-login'
import OneSignal from '@onesignal/capacitor-plugin'
import { deferred } from '@tests/harness/calls'
import { expect, onTestFinished, test, vi } from 'vitest'
import { post } from './http'
import { pushServices } from './push'
import { socialServices } from './social'

/** Habits of the plug-ins that the faked Android of `tests/native.test.ts` does not show. */

vi.mock('@capacitor/core', () => ({
  Capacitor: { getPlatform: vi.fn() },
  CapacitorHttp: { post: vi.fn(async () => ({ status: 200, data: { outputs: {} } })) },
}))
vi.mock('@capgo/capacitor-social-login', () => ({ SocialLogin: { initialize: vi.fn(), login: vi.fn(), providerSpecificCall: vi.fn() } }))
vi.mock('@onesignal/capacitor-plugin', () => ({ default: { User: { pushSubscription: { optIn: vi.fn(), optOut: vi.fn() } } } }))

test('a call tells the server which kind of phone sends it', async () => {
  await post({ url: 'https://server.example/', body: '{}', timeout: 1000 })
  expect(vi.mocked(CapacitorHttp.post).mock.lastCall?.[0].headers).toMatchObject({ 'User-Agent': navigator.userAgent })
})

test('the late cookie of a sign-in that was left cannot replace the next one', async () => {
  const answerToBen = deferred()
  let cookie = ''
  vi.mocked(CapacitorHttp.post).mockImplementation(async ({ url }) => {
    if (url === 'ben') await answerToBen.promise
    cookie = url
    return { status: 200, data: { outputs: {} }, headers: {}, url }
  })
  const signIn = (url: string, signal: AbortSignal) => post({ url, body: '{}', timeout: 60_000, changesSession: true }, signal)
  const [ben, carla] = [new AbortController(), new AbortController()]
  const left = [signIn('ben', ben.signal)]
  await vi.waitFor(() => expect(CapacitorHttp.post).toHaveBeenCalledWith(expect.objectContaining({ url: 'ben' })))
  ben.abort()
  left.push(signIn('carla', carla.signal))
  carla.abort()
  const ana = signIn('ana', new AbortController().signal)
  expect(await Promise.all(left)).toEqual([{ failure: 'late' }, { failure: 'late' }])

  answerToBen.resolve()
  await Promise.all([ana, ...vi.mocked(CapacitorHttp.post).mock.results.map(({ value }) => value)])
  expect(cookie).toBe('ana')
  expect(CapacitorHttp.post).not.toHaveBeenCalledWith(expect.objectContaining({ url: 'carla' }))
})

test('on a dead line, a sign-in that was left and its sign-out hold up only the next sign-in, and only for a while', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  vi.mocked(CapacitorHttp.post).mockImplementation(({ url }) =>
    url === 'dead' ? new Promise(() => {}) : Promise.resolve({ status: 200, data: { outputs: {} }, headers: {}, url }),
  )
  const answered: string[] = []
  const call = (url: string, changesSession: boolean, signal?: AbortSignal) =>
    void post({ url, body: '{}', timeout: 120_000, changesSession }, signal).then(outcome => 'outputs' in outcome && answered.push(url))
  const leaving = new AbortController()
  call('dead', true, leaving.signal)
  call('dead', false, leaving.signal)
  await vi.advanceTimersByTimeAsync(1000)
  leaving.abort()
  call('dead', true)
  call('sign-in', true)
  call('card code', false)
  await vi.advanceTimersByTimeAsync(1000)
  expect(answered).toEqual(['card code'])
  await vi.advanceTimersByTimeAsync(30_000)
  expect(answered).toEqual(['card code', 'sign-in'])
})

test.each([
  ['Google', 'android', { GoogleClientId: 'web' }, true],
  ['Google', 'ios', { GoogleClientId: 'web' }, false],
  ['Google', 'ios', { GoogleClientId: 'web', GoogleIosClientId: 'ios' }, true],
  ['Facebook', 'ios', { FacebookAppId: '1', FacebookClientToken: 'token' }, true],
  ['Facebook', 'android', { FacebookAppId: '1' }, false],
] as const)('a sign-in with %s on %s, with %o: %s', async (network, platform, ids, isOn) => {
  vi.mocked(Capacitor.getPlatform).mockReturnValue(platform)
  const none = { FacebookAppId: '', FacebookClientToken: '', GoogleClientId: '', GoogleIosClientId: '' }
  expect(await socialServices.hasSignIn(network, { ...none, ...ids })).toBe(isOn)
})

test('a limited Facebook sign-in gives the profile, although it may not ask for one', async () => {
  const result = { isLimitedLogin: true, profile: { userID: '7', name: 'Ana', email: 'ana@example.com' } }
  vi.mocked(SocialLogin.login).mockResolvedValue({ provider: 'facebook', result } as never)
  vi.mocked(SocialLogin.providerSpecificCall).mockRejectedValue(new Error('You are not logged in.'))
  await socialServices.facebookLogin({ FacebookAppId: '1', FacebookClientToken: '', GoogleClientId: '', GoogleIosClientId: '' }, ['email'])
  expect(await socialServices.facebookProfile(['id', 'name', 'email'])).toEqual({ id: '7', name: 'Ana', email: 'ana@example.com' })
})

test('the push service is told only of changes, because each opt-in asks again for a refused permission', async () => {
  for (const on of [true, true, false, true, true]) await pushServices.setPushSubscription(on)
  expect(OneSignal.User.pushSubscription.optIn).toHaveBeenCalledTimes(2)
})
