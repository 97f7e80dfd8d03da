import type { MemberDetailRec } from '@/model/account'
import { FetchDataAction } from '@/model/operations/account'
import { Decryption } from '@/model/operations/verification'
import { callServer } from '@/runtime/server'

async function ActionDecryption(EncryptData: string): Promise<string> {
  return (await callServer(Decryption, { EncryptData }, { place: FetchDataAction.place })).DecryptData
}

/**
 * The account's card numbers as the server has them. `BlockCard` lists the phone's own cards instead.
 * The list always ends with the single record, which is empty for an account with several cards.
 */
export async function CardDetialList(): Promise<MemberDetailRec[]> {
  const { SingleRecord, MultipleRecord, RowNumber: TotalRow } = await callServer(FetchDataAction, {})

  return Promise.all(
    [...MultipleRecord, SingleRecord].map(async ({ CardNumber }, row) => ({
      CardNumber: row <= TotalRow ? await ActionDecryption(CardNumber) : CardNumber,
    })),
  )
}
