import { describe, expect, it } from 'vitest'
import { GetAllBranchResponseRec, ImageRec } from './content'
import { type AnyRecord, type Fields, integer, record, text } from './fields'
import { fromJson, parseOneOrMany, parseRecord, toJson } from './json'
import { LocalPerksTransactionsRec, LocalSettingRec } from './local'
import { AddCardAPIRec, ForgotCredentialsRec, MemberDetailsItemRec, MemDatumRec } from './memberService'
import { operation } from './operation'
import { PopupBooleanRecord, PopupRec } from './state'

describe('records', () => {
  it('start from their defaults, nested ones included, and stay untouched by records made from them', () => {
    const shown = PopupBooleanRecord({ Popup: PopupRec({ Hidden: false, Message: 'Saved' }) })
    expect(shown).toEqual({
      Popup: { ...PopupRec(), Hidden: false, Message: 'Saved' },
      PopupActivate: false,
    })
    expect(PopupBooleanRecord().Popup).toMatchObject({ Hidden: true, Message: '', MessageType: 2, CloseText: 'OK' })
    expect(LocalSettingRec().EnablePushNotifications).toBe(true)
    expect(() => Object.assign(PopupRec(), { Hidden: false })).toThrow(TypeError)
  })
})

describe('JSON', () => {
  it('knows a field by its exact JSON name only', () => {
    expect(parseRecord(AddCardAPIRec, '{"Cardnumber": "123", "Cardname": "ANA"}')).toMatchObject({ CardNumber: '123', CardName: 'ANA' })
    expect(parseRecord(AddCardAPIRec, '{"CardNumber": "123", "CardName": "ANA"}')).toEqual(AddCardAPIRec())
    expect(toJson(AddCardAPIRec, AddCardAPIRec({ CardNumber: '123' }))).toMatchObject({ Cardnumber: '123' })
  })

  const picture = Uint8Array.from({ length: 40_000 }, (_, at) => at)
  it.each<[AnyRecord, object]>([
    [ImageRec, ImageRec({ IMAGE_ID: 7, DATE_ADDED: '2026-12-26 08:19:00', IMAGE_BINARY: picture })],
    [LocalPerksTransactionsRec, LocalPerksTransactionsRec({ TRANSACTION_AMOUNT: 12.5, CARD_EXPIRATION: '2027-01-31' })],
    [GetAllBranchResponseRec, GetAllBranchResponseRec({ ResponseCode: '101', ResponseData: [{ BRANCH_ID: 2, BRANCH_NAME: 'Near Me' }] })],
  ])('brings a record back as it was (%#)', (type, value) => {
    expect(parseRecord(type, JSON.stringify(toJson(type, value)))).toEqual(value)
  })

  it.each([
    ['nothing', {}],
    ['null', { MessageCode: null, MemberDetails: null }],
    ['other kinds', { MessageCode: 5, MemberDetails: { Gender: '1', FirstName: ['Ana'] }, MailingAddress: 'Main Street' }],
  ])('keeps the defaults where it is given %s', (_, json) => {
    expect(fromJson(MemDatumRec, json)).toEqual(MemDatumRec())
  })

  it('keeps the defaults for broken text, dates and lists', () => {
    expect(parseRecord(ForgotCredentialsRec, '<html>').AccountDetails.AccountStatus).toBe('false')
    expect(fromJson(ImageRec, { DATE_ADDED: 'yesterday' }).DATE_ADDED).toBe('1900-01-01 00:00:00')
    expect(fromJson(GetAllBranchResponseRec, { ResponseData: {} }).ResponseData).toEqual([])
  })

  it('refuses a whole number that it cannot hold exactly', () => {
    expect(fromJson(ImageRec, JSON.parse('{"IMAGE_ID": 9007199254740991}')).IMAGE_ID).toBe(9007199254740991)
    expect(() => fromJson(ImageRec, JSON.parse('{"IMAGE_ID": 9007199254740993}'))).toThrow(/IMAGE_ID/)
  })

  it.each([
    ['one object', '{"MemberDetails": {"CardNumber": "1"}}', ['1']],
    ['an array', '{"MemberDetails": [{"CardNumber": "1"}, {"CardNumber": "2"}]}', ['1', '2']],
    ['no such name', '{"MessageCode": "TAVOAPI-0001"}', []],
    ['a text in its place', '{"MemberDetails": ""}', []],
    ['broken text', '{"MemberDetails": [', []],
  ])('reads a list from %s', (_, json, numbers) => {
    expect(parseOneOrMany(MemberDetailsItemRec, json, 'MemberDetails').map(card => card.CardNumber)).toEqual(numbers)
  })
})

describe('the version of an operation', () => {
  const version = (inputs: Fields) => operation('AccountDetails', inputs, { Response: text() }).version

  it('is the same for the same declaration and another one for any change', () => {
    const declared = { email: text(), cardnum: text() }
    const changed: Fields[] = [
      { email: text() },
      { email: text(), cardnum: integer() },
      { cardnum: text(), email: text() },
      { email: text(), cardnum: text('', { json: 'Cardnum' }) },
      { email: text(), cardnum: record({ Value: text() }) },
    ]
    expect(version({ ...declared })).toBe(version(declared))
    const versions = [declared, ...changed].map(version)
    expect(new Set(versions).size).toBe(versions.length)
    for (const each of versions) expect(each).toMatch(/^[\w-]{22}$/)
  })
})
