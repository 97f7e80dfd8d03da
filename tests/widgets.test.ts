import { expect, test } from 'vitest'
import { button, samplePage, serverAddress } from './harness/browser'
import { accessibilityFaults, atRest, overflows } from './harness/inspect'

test('what lies over the screen keeps the focus, answers Escape with its safe button and gives the focus back', async () => {
  const page = await samplePage('widgets')
  const focused = () => page.evaluate(() => document.activeElement?.textContent)
  const remove = page.getByRole('button', { name: 'Remove' })
  await remove.focus()
  await page.keyboard.press('Enter')
  await page.getByRole('dialog', { name: 'Please wait...' }).waitFor()
  await page.evaluate('answer()')
  await page.getByRole('alertdialog', { name: 'Are you sure you want to remove this card?' }).waitFor()
  await page.getByRole('dialog', { name: 'Please wait...' }).waitFor({ state: 'detached' })
  await remove.focus()
  const stops = []
  for (const key of ['Tab', 'Tab', 'Shift+Tab', 'Shift+Tab']) {
    stops.push(await focused())
    await page.keyboard.press(key)
  }
  expect(stops).toEqual(['CANCEL', 'YES', 'CANCEL', 'YES'])
  await page.keyboard.press('Escape')
  expect(await page.getByRole('alertdialog').count()).toBe(0)
  expect(await focused()).toBe('Remove')
})

test('a text of the server keeps its formatting, and nothing in it acts or covers the page', async () => {
  const cases = [
    '<p style="text-align: center">One <b>bold</b></p><ol><li>a<ul><li>b</li></ul></li></ol>',
    '<img src="x" onerror="document.title = 1"><svg onload="document.title = 1"></svg><script>document.title = 1</script>fine',
    '<a href="javascript:document.title = 1" onclick="document.title = 1">tap</a><a href="https://example.com/">see</a>',
    '<div class="layer" id="app" style="position: fixed; inset: 0; z-index: 99999; color: red">over</div>',
    '<form action="/x"><input name="pin"><button>go</button></form><iframe src="/x"></iframe><style>* { display: none }</style>',
  ]
  const shown = []
  for (const text of cases) {
    const page = await samplePage('widgets', { Text: text })
    shown.push(await page.locator('article > div').innerHTML())
    expect(await page.title()).toBe('Samples')
  }
  expect(shown).toEqual([
    cases[0],
    `<img src="${serverAddress()}/RiROZAd2/x">fine`,
    '<a>tap</a><a href="https://example.com/" target="_blank" rel="noopener noreferrer">see</a>',
    '<div style="color: red;" id="user-content-app">over</div>',
    'go',
  ])
})

test('a link to a section of a text scrolls there, and leaves the app where it is', async () => {
  const page = await samplePage('widgets', { Text: `<a href="#end">Go on</a>${'<br>'.repeat(200)}<h2 id="end">The end</h2>` })
  await page.getByRole('link', { name: 'Go on' }).click()
  const isInView = () => page.getByText('The end').evaluate(section => section.getBoundingClientRect().top < innerHeight)
  await expect.poll(isInView).toBe(true)
  expect([page.url(), page.context().pages().length]).toEqual([`${serverAddress()}/RiROZAd2/Widgets`, 1])
})

test('the blocks that no screen uses can still be drawn and tapped', async () => {
  const page = await samplePage('spare')
  const thrown: Error[] = []
  page.on('pageerror', error => thrown.push(error))
  await page.getByRole('img', { name: 'Step 1 of 4' }).waitFor()
  await page.getByRole('listitem').getByText('Show your card').waitFor()
  await atRest(page)
  const faults = [...(await accessibilityFaults(page)), ...(await overflows(page))]
  await button(page, 'More').click()
  await button(page, 'Submit').click()
  await button(page, 'User').dblclick()
  await page.getByText('Double Click').waitFor()
  await atRest(page)
  expect([...faults, ...(await accessibilityFaults(page)), ...(await overflows(page)), ...thrown]).toEqual([])
})
