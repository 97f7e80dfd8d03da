/*
 * Checks how cards get from the server into the two local tables, and how the main card and
 * premium status are read from them. Sign-ins here leave the cards out, so each test stores its
 * own, through the server or directly.
 */
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { beforeEach, describe, expect, test } from 'vitest'
import { DONE } from '@/model/memberService'
import { userId } from '@/runtime/member'
import { LocalLastLoggedInCards, LocalUserCards, LocalUserInfo } from '@/store/tables'
import * as cards from './cards'

const ANA = 'ana@example.com'
const BEN = 'ben@example.com'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

const signIn = (Email: string) => signInAs(Email, { cards: false })

describe('the cards on the phone', () => {
  test('are those of the account, one or several, and of nobody else', async () => {
    // The account with four cards comes first, so any that were left behind would spoil the count
    // of one in the second round.
    for (const [email, number] of [
      [BEN, 4],
      [ANA, 1],
    ] as const) {
      await signIn(email)
      expect(await cards.Vldtn_UserHasExistingLocalInfo()).toBe(false)
      await cards.UpdateLocalUserCardStorage(email)
      // The repeated call must not add rows: storing empties both tables before it inserts.
      await cards.UpdateLocalUserCardStorage(email)
      const stored = await LocalUserCards.rows()
      expect(stored).toHaveLength(number)
      for (const card of stored) {
        expect(card).toMatchObject({ Id: card.CardNumber, Email: email, UserId: userId(), MemberSince: expect.stringMatching(/^20\d\d-/) })
      }
      expect(await LocalLastLoggedInCards.rows()).toEqual(stored)
    }
  })

  test('stay when the server refuses to tell, or has none', async () => {
    await signIn(ANA)
    await cards.UpdateLocalUserCardStorage(ANA)
    // The answer reports success but holds no cards. `storeCards` returns early on an empty list,
    // so the stored card stays.
    await phone.local('answers', { operation: 'AccountDetails', outputs: { Response: `{ "MessageCode": "${DONE}" }` } })
    await cards.UpdateLocalUserCardStorage(ANA)
    // The refusal is thrown in `accountDetails`, before anything is written.
    await expect(cards.UpdateLocalUserCardStorage(BEN)).rejects.toThrow('Please sign in')
    expect(await LocalUserCards.rows()).toMatchObject([{ Email: ANA }])
  })

  test('begin with the one that the member has chosen, else with the first by name', async () => {
    await signIn(BEN)
    const UserId = userId()
    await LocalUserCards.CreateOrUpdateAll([
      { Id: '1', CardNumber: '1', NameOnCard: 'ZOE', UserId },
      { Id: '2', CardNumber: '2', NameOnCard: 'ADA', UserId },
      { Id: '3', CardNumber: '3', NameOnCard: 'AAA', UserId: 5 },
    ])
    // Sorted by name, ADA comes before ZOE, hence "2,1". AAA would be first but belongs to another
    // member.
    expect(await cards.Func_GetLocConcatCardnums()).toBe('2,1')
    expect((await cards.primaryCard())?.Id).toBe('2')
    await LocalUserInfo.CreateOrUpdate({ Id: UserId, PrimaryCard: '1' })
    expect((await cards.primaryCard())?.Id).toBe('1')
  })

  // Home's lists accept type "2" alone, while reminders also accept the two names in any case.
  test.each([
    ['1', false, false],
    ['2', true, true],
    ['PRESTIGE', false, true],
    ['Vadidevi', false, true],
  ])('of type %s: premium for lists %s, for reminders %s', async (CardType, lists, reminders) => {
    await signIn(ANA)
    await LocalUserCards.Create({ Id: '1', CardType, UserId: userId() })
    expect([await cards.isPremiumForHome(), await cards.isPremium()]).toEqual([lists, reminders])
  })
})

// One digit at most may precede 888000, which 1, 2 or 3 must follow. The last number has two
// digits before it and fails.
test.each([
  ['5888 0001 2026 2021', true],
  ['8880003020262021', true],
  ['5888010020261017', false],
  ['5588800012026202', false],
])('card number %s is premium: %s', (number, is) => expect(cards.isPremiumNumber(number)).toBe(is))
