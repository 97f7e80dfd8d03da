/** What the content service offers through the application server. */
import { ImageRec } from '../content'
import { longInteger, record, text } from '../fields'
import { contentReply, operation } from '../operation'

/** Every picture of the entry, sign-in and home screens, all in one answer. */
export const GetAllImages = operation(
  'GetAllImages',
  { Request: record({ Token: text() }) },
  { Response: contentReply(ImageRec, longInteger()) },
)
