import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { beforeEach, expect, test, vi } from 'vitest'
import { GetAllImages } from '@/model/operations/catalogue'
import { clearMember, LogoutCurrentUser } from '@/session/signOut'
import { onSessionMismatch, setUserId, userId } from './member'
import { callServer } from './server'
import { settings } from './settings'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})
const ask = () => callServer(GetAllImages, { Request: { Token: '' } })
const script = (answer: object) => phone.local('answers', { operation: 'GetAllImages', ...answer })

test('what an answer lacks has its default', async () => {
  await script({ outputs: { Response: { ResponseData: [{ IMAGE_ID: 5 }] } } })
  const { Response } = await ask()
  expect(Response).toMatchObject({ ResponseCode: 0, ResponseMessage: '' })
  expect(Response.ResponseData[0]).toMatchObject({
    IMAGE_ID: 5,
    TITLE: '',
    DATE_ADDED: '1900-01-01 00:00:00',
    IMAGE_BINARY: new Uint8Array(),
  })
})

test('failures have names of their own', async () => {
  await script({ error: { message: 'Closed for today.' } })
  await expect(ask()).rejects.toMatchObject({ name: 'ServerError', message: 'Closed for today.' })
  phone.offline = true
  await expect(ask()).rejects.toMatchObject({ name: 'CommunicationError' })
  globalThis.fetch = async (_, init) =>
    new Promise((_, reject) => init?.signal?.addEventListener('abort', () => reject(init.signal?.reason)))
  settings.callTimeout = 10
  await expect(ask()).rejects.toMatchObject({ name: 'CommunicationError', message: 'The server did not answer in time.' })
  settings.callTimeout = 120_000
  globalThis.fetch = async () => new Response('<html>', { status: 502 })
  await expect(ask()).rejects.toMatchObject({ name: 'ServerError' })
})

test('an answer from before a change of member signs nobody out, and one for a member who has left is dropped', async () => {
  const lost = vi.fn(clearMember)
  onSessionMismatch(lost)
  const asGuest = ask()
  setUserId(7)
  await asGuest
  expect(userId()).toBe(7)
  const asMember = ask()
  setUserId(8)
  await expect(asMember).rejects.toMatchObject({ name: 'MemberChanged' })
  expect(lost).not.toHaveBeenCalled()
  await expect(ask()).rejects.toMatchObject({ name: 'MemberChanged' })
  expect(lost).toHaveBeenCalledOnce()
  expect(userId()).toBe(0)
})

test('only a sign-in signs a member in: where its answer got lost, the phone stays with its guest', async () => {
  phone.loseAnswer('DoLogin')
  await expect(signInAs('ana@example.com')).rejects.toMatchObject({ name: 'CommunicationError' })
  await ask()
  expect(userId()).toBe(0)
  await signInAs('ana@example.com')
  expect(userId()).toBeGreaterThan(0)
})

test('answers that overtake that of the sign-out do not end the session as a surprise', async () => {
  const lost = vi.fn(clearMember)
  onSessionMismatch(lost)
  await signInAs('ana@example.com')
  const { fetch } = globalThis
  globalThis.fetch = async (...request) => {
    const answer = await fetch(...request)
    if (String(request[0]).endsWith('User_Logout')) await ask()
    return answer
  }
  await LogoutCurrentUser()
  expect([userId(), lost.mock.calls.length]).toEqual([0, 0])
})
