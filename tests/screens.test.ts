/*
 * Drives the real app through the walks, which are lists of screens with the steps that lead to
 * them. On its first visit a screen is inspected and its inputs are noted. Then the connection is
 * cut and the noted screens are opened again with the same inputs. Two more tests guard the edges:
 * that the walks leave no screen out, and that guests are sent to the sign-in.
 */
import { describe, expect, test } from 'vitest'
import { screens } from '@/flows/screens'
import { arriveAt, cutOff, memberPhone, newPhone, type Phone } from './harness/browser'
import { accessibilityFaults, atRest, overflows, underTheNotch } from './harness/inspect'
import { inOrder } from './harness/steps'
import { forGuests, walks } from './walks'

/** `SCREENSHOTS=folder npm test -- screens` keeps a picture of every screen, with and without a server. */
async function keepPicture({ page }: Phone, name: string): Promise<void> {
  if (process.env.SCREENSHOTS) await page.screenshot({ path: `${process.env.SCREENSHOTS}/${name}.png` })
}

/**
 * The callback runs inside the browser and cannot see variables of the test, so name and inputs
 * travel as an argument.
 */
const open = ({ page }: Phone, name: string, inputs: object = {}) =>
  page.evaluate(([name, inputs]) => Reflect.get(window, 'screens').open(name, inputs), [name, inputs] as const)

test('the walks pass every screen', () => {
  const passed = new Set<string>(walks.flatMap(({ stops }) => stops.map(([name]) => name)))
  expect(Object.keys(screens).filter(name => !passed.has(name))).toEqual(['Splash']) // It leads on at once.
})

describe('every screen fits, is accessible, and stands without a server', () => {
  test.each(walks)('$title', async ({ member, stops }) => {
    const phone = member ? await memberPhone(member) : await newPhone()
    const { page, context } = phone
    // Filled by both listeners and checked at the very end, so it covers both halves of the walk.
    // A log line counts if it opens with a word ending in `Error`, such as `TypeError`, unless
    // that word starts with `Communication`.
    const thrown: string[] = []
    page.on('pageerror', error => thrown.push(`${page.url()}: ${error}`))
    // The app logs every error that no action has handled. A missing connection is not a fault of the screen.
    page.on('console', message => /^(?!Communication)\w*Error\b/.test(message.text()) && thrown.push(`${page.url()}: ${message.text()}`))

    const seen = new Map<string, object>()
    for (const [name, ...steps] of stops) {
      // The picture is taken before the error goes on, while the page still shows where the walk
      // got stuck.
      await inOrder(...steps, () => arriveAt(page, name))(phone).catch(async cause => {
        await keepPicture(phone, `stuck/${name}`)
        throw new Error(`The way to ${name} ends at ${page.url()}.`, { cause })
      })
      if (seen.has(name)) continue
      await atRest(page)
      seen.set(name, await page.evaluate(() => Reflect.get(window, 'screens').inputs()))
      await keepPicture(phone, name)
      // A soft expectation records the faults and lets the walk go on to the next screen.
      expect.soft([...(await accessibilityFaults(page)), ...(await overflows(page)), ...(await underTheNotch(page))], name).toEqual([])
    }

    await cutOff(context)
    for (const [name, inputs] of seen) {
      await open(phone, name, inputs)
      await atRest(page).catch(() => expect.soft('blank or waiting', name).toBe('at rest'))
      await keepPicture(phone, `failing/${name}`)
    }
    expect(thrown).toEqual([])
  })
})

test('every other screen sends a guest to the sign-in', async () => {
  const phone = await newPhone()
  await arriveAt(phone.page, 'OnboardScreen')
  for (const name of Object.keys(screens).filter(name => !forGuests.includes(name as never))) {
    // Leaves the sign-in between two rounds. Otherwise the address from the round before would
    // satisfy the check at once.
    await open(phone, 'UnverifiedHome')
    await open(phone, name)
    await expect.poll(() => phone.page.url(), { message: name }).toMatch(/\/Login$/)
  }
})
