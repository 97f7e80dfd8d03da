/*
 * Looks up a popup text by its numeric code, and gives the offline text instead when there is no
 * network to ask over.
 */
import { isOnline } from '@/device/network'
import { GetPromptMessages } from '@/model/operations/member'
import { OFFLINE } from '@/runtime/errors'
import { callServer } from '@/runtime/server'

/** Fetches a popup text from the server. */
export async function GetPromptsMessage(Code: number): Promise<string> {
  if (!isOnline()) return OFFLINE
  const { Record } = await callServer(GetPromptMessages, { Id: Code })
  return Record.PromptMessages.Description
}
