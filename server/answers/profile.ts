/*
 * Answers the calls behind the profile form and serves a member's personal data as a PDF. The
 * form's lists narrow down by name: a province selects its cities, and province and municipality
 * together select the zip codes, both from the same table of cities. The linked social addresses
 * and the change requests need a signed-in member and are sent as JSON text inside the response.
 */
import { answer, firstRows } from '@server/dispatch'
import { cardByNumber, cardDetails } from '@server/members/cards'
import { answerCountryCodes } from '@server/members/countries'
import { signature } from '@server/members/encryption'
import { objectOrArray } from '@server/members/envelope'
import { SIGN_IN_FIRST, signedIn } from '@server/members/rights'
import { changeRequests } from '@server/profile/changes'
import { personalDataPdf } from '@server/profile/document'
import { cities, provinces } from '@server/profile/places'
import { senderOf } from '@server/sessionCookie'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import * as profile from '@/model/operations/profile'
import { isSameName } from '@/model/texts'

/** Like the real service, a list of one is written as an object. */
const oneOrMany = (name: string, rows: readonly object[]) => JSON.stringify({ [name]: objectOrArray(rows) })

export const hints = ["Personal details: the gender on ben@example.com's first card is locked by a change that is still pending."]

export function routes(app: Hono, world: () => World): void {
  app.get(profile.DOCUMENT_PATH, async http => {
    const { InCardno = '', InDOB } = http.req.query()
    const card = cardByNumber(world(), InCardno)
    // The owner is tested first, so that a card without an owner can never count as equal to a
    // request without a sender.
    const isOwn = card?.owner && card.owner === senderOf(world(), http)
    // An unknown card, another member's card and a wrong birth date all get the same 403, so the
    // reply does not tell which of them it was.
    if (!card?.owner || !isOwn || cardDetails(world(), card).DOB !== InDOB) return http.text(SIGN_IN_FIRST, 403)
    return http.body(await personalDataPdf(world(), card, card.owner), 200, {
      'content-type': 'application/pdf',
      'cache-control': 'no-store',
    })
  })
}

export const answers = [
  // The prefix keeps a caller from getting the signature of a card's code.
  answer(profile.GenHashCode_Lib, ({ Input_Param }) => ({ HashCode: signature(`hash ${Input_Param}`) })),
  answer(profile.GetSocialEmail, ({ email }, context) => {
    // A network that is not linked is held as an empty text. The filter drops it, so the list can
    // have zero, one or two entries.
    const { facebook, google } = signedIn(context, email)
    const accounts = [
      { SocialEmail: facebook, SocialLink: '1' },
      { SocialEmail: google, SocialLink: '2' },
    ].filter(({ SocialEmail }) => SocialEmail !== '')
    return { Response: oneOrMany('SocialEmailDetails', accounts) }
  }),
  answer(profile.RequestUpdateStatusNew, ({ emailadd }, context) => {
    const member = signedIn(context, emailadd)
    // A request carries only a card number, so it is traced to its account through the card's
    // owner.
    const own = changeRequests(context.world).filter(({ CardNumber }) => cardByNumber(context.world, CardNumber)?.owner === member)
    return { Response: oneOrMany('RequestDetails', own) }
  }),

  // ---- Lists for the form

  answerCountryCodes(profile.ProfileCountryCodes),
  answer(profile.GetCountry, (_, context) => {
    const rows = ['Philippines', profile.OTHER_COUNTRY].map((Label, at) => ({ Country: { Id: at + 1, Label } }))
    return firstRows(rows, context)
  }),
  answer(profile.GetProvinces, (_, context) => {
    // Id and code are just the position in the list, counted from 1, so reordering the provinces
    // changes them. GetCities goes by the province name instead.
    const rows = provinces.map((ProvinceDescription, at) => ({ Province: { Id: at + 1, ProvinceCode: at + 1, ProvinceDescription } }))
    return firstRows(rows, context)
  }),
  answer(profile.GetCities, ({ InputProvince }, context) => {
    const rows = cities.filter(({ Province }) => isSameName(InputProvince, Province)).map(City => ({ City }))
    return firstRows(rows, context)
  }),
  answer(profile.GetZipCodes, ({ InputProvince, InputMunicipality }, context) => {
    // One name alone is not enough, because municipalities in different provinces may share a
    // name.
    const found = cities.filter(city => isSameName(InputProvince, city.Province) && isSameName(InputMunicipality, city.CityDescription))
    return firstRows(
      found.map(ZipCode => ({ ZipCode })),
      context,
    )
  }),
]
