import { expect, test } from 'vitest'
import { NULL_DATE_TIME } from '@/model/fields'
import { showPeriod } from './clock'

test.each([
  ['2027-03-01 00:00:00', '2027-04-30 23:59:59', 'March 1 to April 30, 2027'],
  ['2026-09-27 00:00:00', '2027-10-31 23:59:59', 'September 27, 2026 to October 31, 2027'],
  [NULL_DATE_TIME, '2027-04-30 23:59:59', 'Until April 30, 2027'],
  ['2027-03-01 00:00:00', NULL_DATE_TIME, 'From March 1, 2027'],
  [NULL_DATE_TIME, NULL_DATE_TIME, ''],
])('a promotion from %s to %s runs %s', (start, end, shown) => {
  expect(showPeriod(start, end)).toBe(shown)
})
