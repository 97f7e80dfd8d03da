import { isOnline } from '../device/network'
import { GetPromptMessages } from '../model/operations/member'
import { OFFLINE } from '../runtime/errors'
import { callServer } from '../runtime/server'

/** One of the texts that the server holds for popups. */
export async function GetPromptsMessage(Code: number): Promise<string> {
  if (!isOnline()) return OFFLINE
  const { Record } = await callServer(GetPromptMessages, { Id: Code })
  return Record.PromptMessages.Description
}
