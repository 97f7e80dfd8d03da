/*
 * Builds the member store that the sample data describes. Accounts come first, each followed by
 * its own cards, because a card is added with its owner; the cards in `freeCards` then go in
 * without one. Each call fills new collections.
 */
import type { Clock } from '@server/clock'
import { ANSWER, accounts, freeCards, PASSWORD } from '@server/sample/accounts'
import { comparable } from '@/model/texts'
import { block } from './blocking'
import { addAccount, addCard } from './create'
import type { Members } from './records'
import { hashSecret } from './secrets'

// All sample accounts share these hashes, because hashing is slow.
const samplePassword = hashSecret(PASSWORD)
/**
 * Hashes match only for identical text, so an answer must go through `comparable` before it is
 * checked against this.
 */
const sampleAnswer = hashSecret(comparable(ANSWER))

export function sampleMembers(clock: Clock): Members {
  const members: Members = { accounts: [], cards: [], attempts: new Map(), codes: new Map(), registrations: [], links: [], pushes: [] }

  for (const { email, about: _, holder, passwordExpires, preference, questions, blocked, cards, ...sample } of accounts) {
    // Ranks are positions counted from one: the first question id is stored under "1", the second
    // under "2".
    const account = addAccount(members, {
      ...sample,
      email,
      firstName: holder.firstName,
      mobile: holder.mobile,
      password: samplePassword,
      passwordExpires: clock.now(passwordExpires),
      preference: String(preference),
      questions: new Map(questions.map((id, at) => [String(at + 1), { id, answer: sampleAnswer }])),
    })
    if (blocked) block(clock, members, email)
    for (const card of cards) addCard(clock, members, card, holder, account)
  }
  for (const { holder, ...card } of freeCards) addCard(clock, members, card, holder)
  return members
}
