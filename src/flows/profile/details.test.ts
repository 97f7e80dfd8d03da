/*
 * Checks the change request: which columns count as changed, and whether the joined lists stay
 * aligned. The tests take a snapshot of old values, alter some of them and compare the resulting
 * lists.
 */
import { expect, test } from 'vitest'
import { MemDatumRec } from '@/model/memberService'
import { DetailsForm } from './DetailsForm'
import { changeRequest, detailsOf, toSnapshot } from './details'

/**
 * Built from a default record, so a test names only the columns that matter to it.
 */
const empty = detailsOf(MemDatumRec())

test.each([
  { Mobile: '09175550101', LandLine: '(02) 8888 0000', ZipCode: '0801' },
  { Mobile: '+6563123456', LandLine: '02-88880000', ZipCode: 'none' },
  { Mobile: '+999123456', DOB: 'unknown' },
])('stored values in an unusual form do not count as changed: %o', stored => {
  const form = new DetailsForm({ ...empty, ...stored }, ['+65'], [], false)
  // Taken from `form.loaded`, as the screen does when it stores the snapshot.
  const snapshot = toSnapshot(form.loaded)
  form.fill({ CivilStatus: 'Single' })
  expect(changeRequest(snapshot, form.details).FinalFields).toBe('CivilStatus')
})

test('other cards get the whole address with a new city, since they may have another province', () => {
  const before = toSnapshot({ ...empty, Province: 'Cavite', Municipality: 'Rosario', ZipCode: '4106' })
  const now = { ...empty, Province: 'Cavite', Municipality: 'Noveleta', ZipCode: '4105' }
  // Unchanged empty columns keep their places, hence the ";;;" before the zip code. An empty
  // country is not listed.
  expect(changeRequest(before, now, true)).toMatchObject({
    FinalFields: 'Province;Municipality;StreetName;Barangay;ZipCode',
    FinalNewData: 'Cavite;Noveleta;;;4105',
  })
  // The flag alone adds nothing: without a changed address column, the address stays out.
  expect(changeRequest(before, { ...now, Municipality: 'Rosario', ZipCode: '4106', CivilStatus: 'Single' }, true).FinalFields).toBe(
    'CivilStatus',
  )
})

test('a ";" in a value does not shift the lists', () => {
  const before = toSnapshot({ ...empty, StreetName: 'Unit 4;Tower B' })
  // The snapshot holds 0 for the missing zip code, which is sent as empty text after the last ";".
  expect(changeRequest(before, { ...empty, StreetName: 'Tower C', ZipCode: '1200' })).toEqual({
    FinalFields: 'StreetName;ZipCode',
    FinalPrevData: 'Unit 4 Tower B;',
    FinalNewData: 'Tower C;1200',
  })
})
