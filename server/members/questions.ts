import { SecurityDetailsRec } from '../../src/model/memberService'

/** What members can choose from; an id stays with its question for ever. */
export const questions: readonly SecurityDetailsRec[] = [
  'What was the name of your first pet?',
  'In which town did your parents meet?',
  'What was the name of your favourite teacher?',
  'What was the first concert you went to?',
  'What did you want to be when you were a child?',
  'What is the middle name of your oldest cousin?',
  'What was the street of your first home?',
  'What was the first dish you learned to cook?',
  'What was the name of your first school?',
  'What was the colour of your first bicycle?',
].map((Question, at) => SecurityDetailsRec({ QRank: String(at + 1), QId: String(at + 1), Question }))

export const questionOf = (id: string) => questions.find(({ QId }) => QId === id)?.Question ?? ''
