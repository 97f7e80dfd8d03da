import { ContactUsRec } from '@/model/content'

/** The sample contact data. */

export const contacts = ContactUsRec({
  MMContact1: '555-0142',
  MMContact2: '555-0187',
  OMMContact1: '1-800-10-555-0142',
  OMMContact2: '1-800-8-555-0187',
  GlobeContact: '0900-555-0111',
  SmartContact: '0900-555-0122',
  SunContact: '0900-555-0133',
  FBLink: 'https://facebook.example/orlamerit',
  IGLink: 'https://instagram.example/orlamerit',
})

/** No topic has the id 4, because the app gives that to the topic of a journey's reward. */
export const topics = [
  { Id: 1, Label: 'My card or points', EmailAddress: 'cards@orla.example' },
  { Id: 2, Label: 'Coupons, offers and perks', EmailAddress: 'promos@orla.example' },
  { Id: 3, Label: 'Help with the app', EmailAddress: 'app@orla.example' },
  { Id: 5, Label: 'My personal data', EmailAddress: 'privacy@orla.example' },
  { Id: 6, Label: 'Something else', EmailAddress: 'hello@orla.example' },
].map((topic, at) => ({ ...topic, Order: at + 1, Is_Active: true }))

export const feedbackMailbox: string = import.meta.env.VITE_FEEDBACK_MAILBOX ?? 'feedback@orla.example'
