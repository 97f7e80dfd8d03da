/*
 * Chooses the greeting for a journey from its stamps, its stops and its last day. The early checks
 * settle no stamps, a complete journey and one stop left; the other stops are looked up in a list
 * that depends on the month. Each message carries its link words separately too, so that the
 * circle can tie the enrolment page to them.
 */
import type { JourneyDetails } from '@/model/journey'
import { showMonthAndDay } from '@/runtime/clock'

interface Message {
  readonly text: string
  /** The words of the text that open the airline's enrolment page. */
  readonly link: string
}

/**
 * The link is joined into the text here, so its words are sure to occur there exactly as the popup
 * gets them.
 */
const message = (lead: string, link: string, closing = ''): Message => ({ text: lead + link + closing, link })

const WITH_CODE = ' using this code <KWOLSHOP>.'

const firstStop = (stops: number) =>
  message(
    `Congratulations!\r\n\r\nYou’ve reached your 1st stop.\r\nYou need ${stops - 1} more to enjoy FREE flights.\r\nNot yet a Skyward Miles member? `,
    'Enroll now',
    WITH_CODE,
  )

const secondStop = (greeting: string) =>
  message(
    `${greeting}\r\n\r\nYou made it to your 2nd stop.\r\nContinue shopping at any participating branch of The Orla Store to enjoy FREE flights.\r\nDon’t miss out on the FREE Skyward Miles! Use this code <KWOLSHOP> to enroll `,
    'here.',
  )

/**
 * The count is taken from stop 3, where this greeting is used: with 6 stops it says 3 more.
 */
const halfway = (stops: number, untilLastDay: string) =>
  message(
    `You’re halfway there!\r\n\r\n${stops - 3} more stops${untilLastDay}.\r\nNot yet a Skyward Miles member?! `,
    'Enroll now',
    WITH_CODE,
  )

const fourthStop = message('Keep going!\r\n\r\nYou’ve landed on your 4th stop!\r\nBe a Skyward Miles member! Enroll ', 'here', WITH_CODE)

const oneStopAway = (untilLastDay: string) =>
  message(
    `We’re about to take off!\r\n\r\nYou are 1 stop away. Make sure to shop at any participating branch of The Orla Store${untilLastDay}.\r\nDon’t miss out on the FREE Skyward Miles! `,
    'Enroll now',
    ' using this code <KWOLSHOP>!',
  )

const lastStop = message(
  'Ready, Set, Fly!\r\n\r\nTAVO your way to your next destination with 6,000 FREE Skyward Miles.\r\nMake sure you’re a Skyward Miles member! Not yet? Enroll ',
  'here',
  WITH_CODE,
)

/** The greeting for the stop that a card has reached. A promotion that ends in November has its own set, and not every stop has one. */
export function milestoneMessage({ Stamps: stamps, MaxStamps: stops, PromoEndDate }: JourneyDetails): Message | undefined {
  // In a date such as 2027-11-30, slice(5, 7) is the month, here '11'. An empty date gives empty
  // text and so the ordinary set.
  const isNovember = PromoEndDate.slice(5, 7) === '11'
  const lastDay = showMonthAndDay(PromoEndDate)
  // An empty last day stays empty, and the sentence then ends without a dangling "until".
  const untilLastDay = lastDay && ` until ${lastDay}`
  // This must come before the next test, or a journey with 0 stops and 0 stamps would be greeted
  // as complete.
  if (stamps <= 0) return undefined
  if (stamps >= stops) return lastStop
  // It goes ahead of the lookup, so 3 of 4 stops gets this greeting and not the one for halfway.
  if (stamps === stops - 1) return oneStopAway(untilLastDay)
  const byStop = isNovember
    ? [firstStop(stops), secondStop('Keep going!')]
    : [firstStop(stops), secondStop('TAVO’n Good Job!'), halfway(stops, untilLastDay), fourthStop]
  // Stop 1 is at index 0. In November, stop 3 of 6 reads index 2 of a list of two and gives
  // undefined, so no popup is shown.
  return byStop[stamps - 1]
}
