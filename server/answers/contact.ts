/*
 * Serves the contact page's data and inquiry topics, and lets the files attached to inquiries be
 * downloaded.
 */
import { answer, firstRows } from '@server/dispatch'
import { contacts, topics } from '@server/settings/contact'
import { attachments } from '@server/settings/inquiries'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { contactPageData, rewardInquiryData } from '@/model/operations/contact'

export function routes(app: Hono, world: () => World): void {
  // Always a download: the browser must not show a stranger's file as a page of this server.
  app.get('/local/attachments/:number', http => {
    // Numbers in the address start at 1, so /1 gives the first file. For 0 or text the lookup
    // finds nothing and the reply is 404.
    const file = attachments(world())[Number(http.req.param('number')) - 1]
    if (!file) return http.notFound()
    // A quote in the name would end the header's value early, so a"b.pdf is sent as a_b.pdf.
    return http.body(new Uint8Array(file.bytes), 200, {
      'content-type': 'application/octet-stream',
      'content-disposition': `attachment; filename="${file.name.replace(/[^\w. -]/g, '_')}"`,
    })
  })
}

const topicRows = topics.map(ContactMailOptions => ({ ContactMailOptions }))

/**
 * Both groups hold operations of the same names, so one function answers both pairs.
 */
export const answers = [contactPageData, rewardInquiryData].flatMap(({ GetContactMailOptions, GetContactUs }) => [
  answer(GetContactUs, () => ({ Response: contacts })),
  answer(GetContactMailOptions, (_, context) => firstRows(topicRows, context)),
])
