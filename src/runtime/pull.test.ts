import { type LocalServer, newPhone } from '@tests/harness/phone'
import { beforeEach, expect, test } from 'vitest'
import { GetAllImages } from '@/model/operations/catalogue'
import { debugQuery } from '@/store/database'
import { select, sql, transaction } from '@/store/sql'
import { LocalImages } from '@/store/tables'
import { pullRows } from './server'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

const images = () =>
  pullRows(GetAllImages, { Request: { Token: '' } }, LocalImages, {
    from: { Id: 'IMAGE_ID', ImageBinary: 'IMAGE_BINARY', Label: 'IMAGE_ID', Title: null },
    set: { Category: 'all' },
  })

test('pulled rows can be read before they are stored, and are stored in one step', async () => {
  const rows = Array.from({ length: 600 }, (_, at) => ({
    IMAGE_ID: (at + 1) % 600,
    TITLE: 'no',
    IMAGE_BINARY: at === 6 ? 'AQI=' : 'not base64!',
  }))
  await phone.local('answers', { operation: 'GetAllImages', outputs: { Response: { ResponseData: rows } } })
  const pulled = await images()
  expect(await select({ Id: pulled.Id }, sql`FROM ${pulled} WHERE ${pulled.Id} > 597`)).toEqual([{ Id: 598 }, { Id: 599 }])
  expect(await LocalImages.count()).toBe(0)
  await transaction(pulled.store())
  expect(await LocalImages.count()).toBe(600)
  expect(await LocalImages.Get(7)).toMatchObject({ Label: '7', Title: '', Category: 'all', ImageBinary: new Uint8Array([1, 2]) })
  // The row that came without an id got a number of its own.
  expect((await LocalImages.Get(600))?.Label).toBe('0')
  expect(await debugQuery('SELECT COUNT(*) FROM temp.sqlite_master')).toEqual([[0]])
})

test('a failed pull has the name of its failure', async () => {
  await phone.local('answers', { operation: 'GetAllImages', error: { message: 'Closed.' } })
  await expect(images()).rejects.toMatchObject({ name: 'ServerError', message: 'Closed.' })
  phone.offline = true
  await expect(images()).rejects.toMatchObject({ name: 'CommunicationError' })
})

test('pulled rows find their columns in a table that has grown with the app', async () => {
  await debugQuery(`ALTER TABLE "${LocalImages.table}" DROP COLUMN "Title"`)
  await debugQuery(`ALTER TABLE "${LocalImages.table}" ADD "Old" TEXT DEFAULT ''`)
  await debugQuery(`ALTER TABLE "${LocalImages.table}" ADD "Title" TEXT DEFAULT ''`)
  const row = { IMAGE_ID: 5, TITLE: 'Welcome', LABEL: 'first' }
  await phone.local('answers', { operation: 'GetAllImages', outputs: { Response: { ResponseData: [row] } } })
  const pulled = await pullRows(GetAllImages, { Request: { Token: '' } }, LocalImages, {
    from: { Id: 'IMAGE_ID', Title: 'TITLE', Label: 'LABEL' },
  })
  await transaction(pulled.store())
  expect(await LocalImages.Get(5)).toMatchObject({ Title: 'Welcome', Label: 'first' })
})
