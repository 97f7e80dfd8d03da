/** The three security questions that a member chooses, with their answers. */

export interface ChosenQuestion {
  readonly QId: string
  readonly answer: string
}
export type ChosenQuestions = readonly ChosenQuestion[]

/** Questions with these ids and without answers. By default, none is chosen yet. */
export const unanswered = (ids = ['', '', '']): ChosenQuestions => ids.map(QId => ({ QId, answer: '' }))

/** Positions count from 1. */
export const withQuestion = (chosen: ChosenQuestions, position: number, QId: string, answer: string) =>
  chosen.with(position - 1, { QId, answer })

export const isIncomplete = (chosen: ChosenQuestions) => chosen.some(({ QId, answer }) => QId === '' || answer.trim() === '')

export const hasDuplicates = (chosen: ChosenQuestions) => new Set(chosen.map(({ QId }) => QId)).size < chosen.length
