import { boolean, dateTime, decimal, json, longInteger, nested, record, text } from './fields'

/** The profile that Facebook's Graph API returns. The app asks only for id, name and e-mail address. */

export const Age_rangeRec = record({ Min: json('min', longInteger()), Max: json('max', longInteger()) })
export const CoverRec = record({ Id: json('id', text()), Offset_y: json('offset_y', longInteger()), Source: json('source', text()) })
export const UserPictureDataRec = record({ Is_silhouette: json('is_silhouette', boolean()), Url: json('url', text()) })
export const UserPictureRec = record({ Data: json('data', nested(UserPictureDataRec)) })

export const GraphAPI_UserInformationsRec = record({
  UserId: json('id', text()),
  Name: json('name', text()),
  Email: json('email', text()),
  Age_range: json('age_range', nested(Age_rangeRec)),
  Cover: json('cover', nested(CoverRec)),
  First_name: json('first_name', text()),
  Gender: json('gender', text()),
  Last_name: json('last_name', text()),
  Link: json('link', text()),
  Locale: json('locale', text()),
  Timezone: json('timezone', decimal()),
  Updated_time: json('updated_time', dateTime()),
  Verified: json('verified', boolean()),
  Picture: json('picture', nested(UserPictureRec)),
})
