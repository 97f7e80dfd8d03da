import { readFile } from 'node:fs/promises'
import { PDFDocument } from 'pdf-lib'
import { expect, test } from 'vitest'
import { button, memberPhone } from './harness/browser'

test('the personal-data documents arrive as PDFs, a failed one at the second try, and only for their owner', async () => {
  const { page, context } = await memberPhone('ben@example.com', '/RiROZAd2/DownloadPersonalDetails')
  await button(page, 'Download').click()
  await page.getByText('Please select a card.').waitFor()
  await button(page, 'OK').click()

  await context.route('**/GeneratePDF?InCardno=5888010020262039*', route => route.abort(), { times: 1 })
  await context.route('**/GeneratePDF?InCardno=5888010020262015*', route => route.fulfill({ status: 500 }), { times: 1 })
  await page.getByRole('switch', { name: 'ALL' }).click()
  await button(page, 'Download').click()
  await page.getByText('Not all files were downloaded').waitFor()
  const failures = page.getByRole('listitem').filter({ has: page.getByRole('button', { name: /^Retry/ }) })
  expect(await failures.allInnerTexts()).toEqual([expect.stringContaining('Our server'), expect.stringContaining('internet connection')])
  await button(page, 'Retry 5888 0100 2026 2015').click()
  await button(page, 'Retry 5888 0100 2026 2039').click()
  await page.getByText('Download completed').waitFor()
  expect(await page.getByRole('button', { name: /^Open/ }).count()).toBe(4)

  const [file] = await Promise.all([page.waitForEvent('download'), button(page, 'Open 5888 0100 2026 2039').click()])
  expect(file.suggestedFilename()).toBe('5888010020262039.pdf')
  expect((await PDFDocument.load(await readFile(await file.path()))).getPageCount()).toBe(1)

  const status = async (query: string) =>
    (await context.request.get(new URL(`rest/Generate/GeneratePDF?${query}`, page.url()).href)).status()
  const asked = [
    'InCardno=5888010020262039&InDOB=11031984',
    'InCardno=5888010020262039&InDOB=01011990',
    'InCardno=5888010020261017&InDOB=04121991',
  ]
  expect(await Promise.all(asked.map(status))).toEqual([200, 403, 403])
})
