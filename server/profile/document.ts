/*
 * Prints what is on record about a card's holder as a PDF, one row for each label. linesOf turns
 * the card and its owner into labelled texts, and personalDataPdf draws them in that same order,
 * with the label on the left and the value in bold beside it.
 */
import { memberData } from '@server/members/cards'
import { serviceDate } from '@server/members/envelope'
import type { Account, Card } from '@server/members/records'
import type { World } from '@server/world'
import { MemDatumRec } from '@/model/memberService'

function linesOf(card: Card, owner: Account): Record<string, string> {
  const { MemberDetails: holder, MailingAddress: address, MemberInfo: info } = MemDatumRec(memberData(card, owner))
  // Leaves out empty parts, so a missing initial does not produce two spaces in a name.
  const joined = (...parts: string[]) => parts.filter(Boolean).join(' ')
  return {
    'Card number': card.number,
    'Member since': serviceDate(card.since),
    'Valid until': holder.CardExpiry,
    Name: joined(holder.FirstName, holder.MI, holder.LastName),
    'Date of birth': holder.BirthDate,
    Gender: ['', 'Male', 'Female'][holder.Gender] ?? '',
    'Civil status': info.CivilStatus,
    Citizenship: holder.Citizenship,
    'Email address': holder.EmailAddress,
    'Mobile number': holder.Mobile,
    'Landline number': holder.LandLine,
    Street: address.Address1,
    Barangay: address.Address2,
    City: address.Address3,
    Province: address.Address4,
    'Zip code': address.Zip,
    Country: address.Country,
    'Home ownership': info.HomeOwnership,
    'Car ownership': info.CarOwnership,
    "Mother's name": joined(info.MOFirstName, info.MOMiddleInitial, info.MOLastName),
  }
}

/** The personal data of a card's holder as a PDF of one A4 page. */
export async function personalDataPdf(world: World, card: Card, owner: Account): Promise<Uint8Array<ArrayBuffer>> {
  // Loaded on demand, because it would slow down every start of the server.
  const { PDFDocument, rgb, StandardFonts } = await import('pdf-lib')
  const pdf = await PDFDocument.create()
  pdf.setTitle('TAVO personal details')
  const page = pdf.addPage()
  const [font, bold] = await Promise.all([pdf.embedFont(StandardFonts.Helvetica), pdf.embedFont(StandardFonts.HelveticaBold)])
  const grey = rgb(0.43, 0.35, 0.41)
  page.drawText('TAVO personal details', { x: 56, y: 770, size: 24, font: bold, color: rgb(0.64, 0.1, 0.36) })
  page.drawText(`As held by Orla Merit on ${serviceDate(world.now())}`, { x: 56, y: 748, size: 11, font, color: grey })
  Object.entries(linesOf(card, owner)).forEach(([label, value], index) => {
    // PDF coordinates start at the bottom of the page, so rows go down as y falls. The twenty rows
    // end at 700 - 19 * 30 = 130. A value may wrap to three lines of 12 before it reaches the next
    // row, and a row with an index above 23 would be off the page.
    const y = 700 - index * 30
    page.drawText(label, { x: 56, y, size: 11, font, color: grey })
    // The standard fonts have Latin letters only, and fail on any other.
    page.drawText(value.replace(/[^ -~¡-ÿ]/g, '?') || '-', { x: 180, y, size: 11, font: bold, maxWidth: 360, lineHeight: 12 })
  })
  // The copy has a plain ArrayBuffer behind it, as the return type demands.
  return new Uint8Array(await pdf.save())
}
