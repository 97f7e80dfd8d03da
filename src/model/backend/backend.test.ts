import { expect, expectTypeOf, test } from 'vitest'
import { type AnyRecord, list, record, type ValueOf } from '@/model/fields'
import { fromValue, named, wrapper, wrapperList } from '@/model/forms'
import { fromJson, toJson } from '@/model/json'
import { GeneralSettingsRec } from '@/model/operations/settings'
import { PopupRec } from '@/model/state'
import { LongInteger2Record } from './aggregates'
import { CompanyRec, GetSavedCouponsOffersRequestRec } from './couponDetails'
import { GetNearCouponsRequestRec } from './couponLists'
import { HTTPHeader2Rec, HTTPHeader3Rec, HTTPRequest2Rec, HTTPRequest5Rec, HTTPResponseRec } from './http'
import { RORUZE_CMS_PNOTIF_PROMOTEDRec } from './schema/notifications'
import { GeneralSettingRec, GetStampHistoryRequestRec } from './settings'

const files = import.meta.glob<Record<string, { typeName?: string }>>(['./**/*.ts', '!./*.test.ts'], { eager: true })

test('every structure knows the name under which it is exported', () => {
  const structures = Object.values(files)
    .flatMap(Object.entries)
    .filter(([name]) => name.endsWith('Rec'))
  expect(structures.map(([, { typeName }]) => `${typeName}Rec`)).toEqual(structures.map(([name]) => name))
})

test.each<[AnyRecord, string]>([
  [GetNearCouponsRequestRec, '{"StoreIds":"","Category":"","isPrestige":false,"MaxCouponCount":0}'],
  [GetStampHistoryRequestRec, '{"cardnumber":"","promoId":"","Token":""}'],
  [GetSavedCouponsOffersRequestRec, '{"MaxCouponCount":30,"CouponIds":"","CorporateName":"","CouponCategoryId":"","BranchId":""}'],
  [wrapper(RORUZE_CMS_PNOTIF_PROMOTEDRec), '{"RORUZE_CMS_PNOTIF_PROMOTED":{"CSN":"0","USERID":0}}'],
])('a fresh record as JSON: %#', (type, json) => {
  expect(JSON.stringify(toJson(type, type()))).toBe(json)
})

test('a list of wrappers is read from JSON, also for a record that has no name of its own', () => {
  const Reply = record({ Rows: wrapperList(named('Popup', PopupRec)) })
  expect(fromJson(Reply, { Rows: [{ Popup: { Message: 'Hello' } }] }).Rows).toEqual([{ Popup: PopupRec({ Message: 'Hello' }) }])
  expect(HTTPRequest2Rec.fields.Headers.of).toBe(HTTPHeader3Rec)
})

test('only a record with one field is made from a value', () => {
  const company = CompanyRec({ COMPANY_NAME: 'Orla' })
  expect(fromValue(wrapper(CompanyRec), company).Company).toEqual(company)
  expect(fromValue(LongInteger2Record, 42)).toEqual({ STORE_COUNT: 42 })
  expect(() => fromValue(CompanyRec, 42)).toThrow(TypeError)
})

// The compiler checks these lines, so they fail in `npm run check`.
test('a list takes only its own element type, also where another type has the same fields', () => {
  HTTPRequest2Rec({ Headers: [HTTPHeader3Rec()] })
  HTTPRequest5Rec({ Headers: HTTPResponseRec().Headers })
  // @ts-expect-error: the first request's header
  HTTPRequest2Rec({ Headers: [HTTPHeader2Rec()] })
  // @ts-expect-error: only the fifth request takes a response's headers
  HTTPRequest2Rec({ Headers: HTTPResponseRec().Headers })

  const Settings = list(GeneralSettingRec)
  expectTypeOf([GeneralSettingRec()]).toExtend<ValueOf<typeof Settings>>()
  expectTypeOf([GeneralSettingsRec()]).not.toExtend<ValueOf<typeof Settings>>()
})
