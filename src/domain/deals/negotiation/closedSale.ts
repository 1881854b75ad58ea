import { parsePositiveInt, toUpperText } from '@/core/values'

import { isDeniedOrAsked } from '../messages/oldProposals'

/** The home is sold to another buyer: nothing is left to settle, celebrate or review in this deal. */
export const isSoldToAnother = (status: unknown): boolean => toUpperText(status) === 'SOLD_TO_ANOTHER'

const finalizedStatuses = ['FINALIZED', 'CLOSED', 'COMPLETED', 'DONE', 'SOLD']

export const isFinalStatus = (status: unknown): boolean => finalizedStatuses.includes(toUpperText(status))

// The owner's closing message is in the owner's language.
const closingPhrases = [
  /zamykam sprzedaż/i,
  /transakcja\s+sfinalizowana/i,
  /accept price .+ and close the sale/i,
  /принимаю цену .+ и закрываю продажу/i,
  /^(?=.*ostatecznie akceptuję cenę).*wycofan[aą]\s+z\s+rynku/is,
]

/**
 * Whether a text says that the sale was closed. Only for messages of the listing's owner, because anybody can write
 * these words.
 */
export function isDealSaleFinalizedMessage(text: string | null | undefined): boolean {
  const content = text ?? ''
  return closingPhrases.some(phrase => phrase.test(content)) && !isDeniedOrAsked(content)
}

type ChatText = { content?: string | null; text?: string | null }

/** `messages`: only those of the listing's owner. */
export const isDealTransactionFinalized = (deal: {
  dealStatus?: string | null
  messages?: readonly ChatText[]
}): boolean =>
  isFinalStatus(deal.dealStatus) ||
  (deal.messages ?? []).some(({ content, text }) => isDealSaleFinalizedMessage(content ?? text))

export const canFinalizeTransition = (deal: { dealStatus?: string | null; acceptedBidId?: unknown }): boolean =>
  toUpperText(deal.dealStatus) === 'AGREED' && parsePositiveInt(deal.acceptedBidId) !== null
