import { answer } from '@server/dispatch'
import { ArticleVIITexts } from '@/model/operations/member'

export const answers = [
  answer(ArticleVIITexts, () => ({
    Out1:
      'Orla Merit collects the personal data that a membership needs: the name, birth date, contact details and address that the member ' +
      'gives, the cards of the account, and the purchases for which points are earned or spent.',
    Out2:
      'The data serves to keep the account, to credit points, to answer inquiries and to choose the offers that the member has asked for. ' +
      'It is shared within the Service Group and with partners who work on its behalf, and with nobody else.',
    Out3:
      'The member may ask at any time to see, correct or delete the data, and may take back this consent. Data that the law requires to be ' +
      'kept is destroyed once that time is over.',
  })),
]
