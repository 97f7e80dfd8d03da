import { answer } from '@server/dispatch'
import { signedIn } from '@server/members/rights'
import { signature } from '@server/members/secrets'
import * as profile from '@/model/operations/profile'

/** Like the real service, a list of one is written as an object. */
const oneOrMany = (name: string, rows: readonly object[]) => JSON.stringify({ [name]: rows.length === 1 ? rows[0] : rows })

export const answers = [
  // The prefix keeps a caller from getting the signature of a card's code.
  answer(profile.GenHashCode_Lib, ({ Input_Param }) => ({ HashCode: signature(`hash ${Input_Param}`) })),
  answer(profile.GetSocialEmail, ({ email }, context) => {
    const { facebook, google } = signedIn(context, email)
    const accounts = [
      { SocialEmail: facebook, SocialLink: '1' },
      { SocialEmail: google, SocialLink: '2' },
    ].filter(({ SocialEmail }) => SocialEmail !== '')
    return { Response: oneOrMany('SocialEmailDetails', accounts) }
  }),
]
