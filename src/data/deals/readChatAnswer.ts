import { makeOnce } from '@/core/once'
import { keepRecordsById } from '@/core/query/keepRecords'
import { isRecord } from '@/core/read'
import { parseMaybeJson } from '@/core/values'
import { readDealChat } from '@/domain/deals'

type LooseMessage = { id: unknown }

let latest: readonly LooseMessage[] | undefined

/** A poll mostly brings the same text again, else mostly the same messages: each of them is read once. */
export const readChatAnswer = makeOnce((text: string) => {
  const answer = parseMaybeJson(text)
  if (!Array.isArray(answer.messages)) return readDealChat(answer)
  latest = keepRecordsById(latest, answer.messages.filter(isRecord) as unknown as LooseMessage[])
  return readDealChat({ ...answer, messages: latest })
})
