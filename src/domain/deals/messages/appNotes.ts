import { dealroom as english } from '@/i18n/en/dealroom'
import { dealroom as polish } from '@/i18n/pl/dealroom'
import { dealroom as russian } from '@/i18n/ru/dealroom'

const notes = new Set<string>(
  [english, polish, russian].flatMap(({ bid, finalConfirm, chat }) => [
    bid.ownerAcceptChat,
    finalConfirm.acceptChatNote,
    chat.reserveWithdraw.chatNote,
  ]),
)

/** Whether the owner's app has written this message by itself, after a sale or a reservation. */
export const isAppNote = (content: string): boolean =>
  notes.has(content.replace(/(—|\d[\d\s]{0,20}) PLN/, '{{amount}}'))
