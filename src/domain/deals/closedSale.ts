import { parsePositiveInt, toUpperText } from '@/core/values'

const finalizedStatuses = ['FINALIZED', 'CLOSED', 'COMPLETED', 'DONE', 'SOLD']

export const isFinalStatus = (status: unknown): boolean => finalizedStatuses.includes(toUpperText(status))

// The owner's closing note is written in the owner's language.
const closingPhrases = [
  /zamykam sprzedaż/gi,
  /transakcja\s+sfinalizowana/gi,
  /accept price .+ and close the sale/gi,
  /принимаю цену .+ и закрываю продажу/gi,
]

const NEGATION = /(^|\s)(nie|not|never|не)\s+$/i

/** Whether a text says it and doesn't deny it: "nie zamykam sprzedaży" closes nothing. */
const says = (text: string, phrase: RegExp) =>
  [...text.matchAll(phrase)].some(({ index }) => !NEGATION.test(text.slice(0, index)))

/**
 * Whether a chat text says that the sale was closed.
 * Anybody can write these words: ask only about messages of the listing's owner.
 */
export function isDealSaleFinalizedMessage(text: string | null | undefined): boolean {
  const content = text ?? ''
  return (
    closingPhrases.some(phrase => says(content, phrase)) ||
    (says(content, /ostatecznie akceptuję cenę/gi) && says(content, /wycofan[aą]\s+z\s+rynku/gi))
  )
}

type ChatText = { content?: string | null; text?: string | null }

/** `messages` are those of the listing's owner. */
export const isDealTransactionFinalized = (deal: {
  dealStatus?: string | null
  messages?: readonly ChatText[]
}): boolean =>
  isFinalStatus(deal.dealStatus) ||
  (deal.messages ?? []).some(({ content, text }) => isDealSaleFinalizedMessage(content ?? text))

export const canFinalizeTransition = (deal: { dealStatus?: string | null; acceptedBidId?: unknown }): boolean =>
  toUpperText(deal.dealStatus) === 'AGREED' && parsePositiveInt(deal.acceptedBidId) !== null
