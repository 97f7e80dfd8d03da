/*
 * Runs tables made by `table` against an in-memory engine and checks what they store, read back
 * and refuse. Before each test a new engine is opened with three small tables: one numbered
 * automatically, one with a text key and one without a key. Reads mostly go through the tables'
 * own methods, while `debugQuery` looks at the raw columns or alters them behind the tables' back.
 * The last test opens another engine and builds up an older database in it step by step.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { autoKey, binaryData, boolean, date, decimal, integer, key, longInteger, record, reference, text } from '@/model/fields'
import { debugQuery } from './database'
import { memoryEngine } from './engine'
import { all, computed, same, select, sql, transaction } from './sql'
import { openStore, table } from './table'

const Numbered = table('Numbered', record({ Id: autoKey(longInteger()), Owner: reference(integer()), Title: text('True', { length: 50 }) }))
const Given = table(
  'Given',
  record({
    Code: key(text()),
    Open: boolean(true),
    Picture: binaryData(),
    Since: date(),
    Amount: decimal(),
    Numbered: reference(longInteger()),
  }),
)
const Keyless = table('Keyless', record({ Name: text(), Password: text('', { secret: true }) }))

beforeEach(async () => {
  await openStore(await memoryEngine(), [Numbered, Given, Keyless])
})

describe('a table', () => {
  test('numbers rows whose key is 0, never twice', async () => {
    expect(await Numbered.Create({})).toBe(1)
    expect(await Numbered.CreateOrUpdate({ Id: 7 })).toBe(7)
    // AUTOINCREMENT remembers the highest number ever used, so deleting row 7 does not free it:
    // the next row gets 8, where a plain integer key would go back to 2.
    await Numbered.Delete(7)
    expect(await Numbered.Create({ Title: 'next' })).toBe(8)
    expect(await Numbered.rows({ order: 'Id', descending: true, limit: 1 })).toEqual([{ Id: 8, Owner: 0, Title: 'next' }])
  })

  test('keeps every kind of value, and replaces rows whole', async () => {
    const row = { Code: '007', Open: false, Picture: new Uint8Array([1, 2]), Since: '2026-12-26', Amount: 1.25, Numbered: 3 }
    await Given.CreateOrUpdate(row)
    expect(await Given.Get('007')).toEqual(row)
    // Fields left out take the record's defaults, not the old row's values, so Open turns from
    // false to true.
    await Given.CreateOrUpdate({ Code: '007' })
    expect(await Given.Get('007')).toEqual({
      Code: '007',
      Open: true,
      Picture: new Uint8Array(),
      Since: '1900-01-01',
      Amount: 0,
      Numbered: 0,
    })
    await Given.Update({ ...row, Amount: 2 })
    expect((await Given.Get('007'))?.Amount).toBe(2)
    expect(await Given.Get('7')).toBeUndefined()
  })

  test('stores a list whole or not at all', async () => {
    await Given.Create({ Code: 'kept' })
    // The first row is valid and the second is not, so a list stored by halves would leave 'new'
    // behind. In the transaction, DeleteAll has to be undone too, or 'kept' would be missing.
    const rows = [{ Code: 'new' }, { Code: null as unknown as string }]
    await expect(Given.CreateOrUpdateAll(rows)).rejects.toThrow('NOT NULL')
    await expect(transaction(Given.steps.DeleteAll(), Given.steps.CreateOrUpdateAll(rows))).rejects.toThrow('NOT NULL')
    expect((await Given.rows()).map(({ Code }) => Code)).toEqual(['kept'])
  })

  test('stores "nobody" in a reference as NULL and finds it again', async () => {
    await Numbered.CreateOrUpdateAll([{ Title: 'guest' }, { Title: 'member', Owner: 5 }])
    expect(await debugQuery('SELECT "Owner" FROM TAVO_I3S_NUMBERED ORDER BY "Id"')).toEqual([[null], [5]])
    expect((await Numbered.rows({ where: { Owner: 0 } })).map(({ Title }) => Title)).toEqual(['guest'])
  })

  test('keeps secrets encrypted', async () => {
    await Keyless.Create({ Name: 'push', Password: 'open sesame' })
    expect(JSON.stringify(await debugQuery('SELECT * FROM TAVO_I3S_KEYLESS'))).not.toContain('sesame')
    expect(await Keyless.first()).toEqual({ Name: 'push', Password: 'open sesame' })
    // A secret that cannot be decrypted reads as an empty text and does not make the whole read
    // fail.
    await debugQuery(`UPDATE TAVO_I3S_KEYLESS SET "Password" = 'damaged'`)
    expect(await Keyless.first()).toEqual({ Name: 'push', Password: '' })
  })
})

test('a join gives whole rows, columns and computed values, and defaults where a left join finds nothing', async () => {
  await Numbered.CreateOrUpdateAll([{ Title: 'with' }, { Title: "without ' quote" }])
  await Given.Create({ Code: 'A', Numbered: 1 })
  const joined = sql`FROM ${Numbered} LEFT JOIN ${Given} ON ${Given.Numbered} = ${Numbered.Id}`
  // LENGTH gives 4 for 'with' and 15 for the other title, so only the second is above 4. The
  // `false` among the conditions does not exclude any row. Where no Given row matches, its columns
  // are NULL, so Open reads as false although the record's default is true.
  const rows = await select(
    { Given, Title: Numbered.Title, Long: computed(boolean(), sql`LENGTH(${Numbered.Title}) > ${4}`) },
    sql`${joined} WHERE ${all(sql`${Numbered.Id} IN ${[1, 2]}`, same(Numbered.Owner, 0), false)} ORDER BY ${Numbered.Id}`,
  )
  expect(rows.map(({ Given, Title, Long }) => [Given.Code, Given.Open, Title, Long])).toEqual([
    ['A', true, 'with', false],
    ['', false, "without ' quote", true],
  ])
})

test('a database from an older version gets the missing columns and keeps its rows', async () => {
  const engine = await memoryEngine()
  await openStore(engine, [])
  await debugQuery('CREATE TABLE tavo_i3s_given ("Code" TEXT PRIMARY KEY NOT NULL, "Old" TEXT)')
  await debugQuery(`INSERT INTO tavo_i3s_given VALUES ('kept', 'too')`)
  await openStore(engine, [table('Given', record({ Code: key(text()) })), Numbered])
  await openStore(engine, [Given, Numbered])
  await openStore(engine, [Given, Numbered])
  // The added column is declared with DEFAULT 0, so the row that was already there reads Open as
  // false, while a newly created record would get true.
  expect(await Given.Get('kept')).toMatchObject({ Code: 'kept', Open: false, Since: '1900-01-01', Numbered: 0 })
  expect(await debugQuery('SELECT "Old" FROM tavo_i3s_given')).toEqual([['too']])
})
