import { parsePositiveInt, toUpperText } from '@/core/values'

const finalizedStatuses = ['FINALIZED', 'CLOSED', 'COMPLETED', 'DONE', 'SOLD']

// The owner's closing note is written in the owner's language.
const closingPhrases = [
  /zamykam sprzedaż/i,
  /transakcja\s+sfinalizowana/i,
  /accept price .+ and close the sale/i,
  /принимаю цену .+ и закрываю продажу/i,
]

/**
 * Whether a chat text says that the sale was closed.
 * Anybody can write these words: ask only about messages of the listing's owner.
 */
export function isDealSaleFinalizedMessage(text: string | null | undefined): boolean {
  const content = text ?? ''
  return (
    closingPhrases.some(phrase => phrase.test(content)) ||
    (/ostatecznie akceptuję cenę/i.test(content) && /wycofan[aą]\s+z\s+rynku/i.test(content))
  )
}

export const isFinalizedOwnerAcceptanceMessage = isDealSaleFinalizedMessage

/** The owner's note after withdrawing a listing for the agreed price. */
export const isOfferMarketReserveMessage = (text: string | null | undefined): boolean =>
  /rezerwacja uzgodnionej ceny/i.test(text ?? '')

type ChatText = { content?: string | null; text?: string | null }

/** `messages` are those of the listing's owner. */
export const isDealTransactionFinalized = (deal: {
  dealStatus?: string | null
  messages?: readonly ChatText[]
}): boolean =>
  finalizedStatuses.includes(toUpperText(deal.dealStatus)) ||
  (deal.messages ?? []).some(({ content, text }) => isDealSaleFinalizedMessage(content ?? text))

export const canFinalizeTransition = (deal: { dealStatus?: string | null; acceptedBidId?: unknown }): boolean =>
  toUpperText(deal.dealStatus) === 'AGREED' && parsePositiveInt(deal.acceptedBidId) !== null
