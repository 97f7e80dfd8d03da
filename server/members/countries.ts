/*
 * Answers a screen's request for countries and calling codes from a fixed table, which is turned
 * into numbered rows once, when the module loads; `firstRows` then picks from them for each
 * request.
 */
import { answer, firstRows } from '@server/dispatch'
import type { countryCodes } from '@/model/operations/registration'

/** The home country first, then by name. */
const CALLING_CODES = {
  Philippines: '+63',
  Australia: '+61',
  Bahrain: '+973',
  Brunei: '+673',
  China: '+86',
  France: '+33',
  Germany: '+49',
  'Hong Kong': '+852',
  India: '+91',
  Indonesia: '+62',
  Italy: '+39',
  Japan: '+81',
  Kuwait: '+965',
  Malaysia: '+60',
  'New Zealand': '+64',
  Qatar: '+974',
  'Saudi Arabia': '+966',
  Singapore: '+65',
  'South Korea': '+82',
  Spain: '+34',
  Taiwan: '+886',
  Thailand: '+66',
  'United Arab Emirates': '+971',
  'United Kingdom': '+44',
  'United States and Canada': '+1',
  Vietnam: '+84',
}

/**
 * Ids follow the order of the table: Philippines gets 1, Australia 2. A country inserted further
 * up shifts the ids of those after it.
 */
const rows = Object.entries(CALLING_CODES).map(([COUNTRY, COUNTRYCODE], index) => ({
  CountryCodes: { Id: index + 1, COUNTRY, COUNTRYCODE },
}))

/** Answers one screen's `GetCountryCodes`. */
export const answerCountryCodes = (dataSet: ReturnType<typeof countryCodes>) => answer(dataSet, (_, context) => firstRows(rows, context))
