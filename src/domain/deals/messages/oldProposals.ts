import { type JsonRecord, readId, readText } from '@/core/read'

import { readLooseNumber } from '../../numberReaders'
import { type DealEventAction } from './dealEvents'
import { type DealEvent, type FactsBeside, readFactsBeside } from './parseDealEvent'

const DATE = String.raw`(\d{1,2})[./-](\d{1,2})[./-](\d{2,4})(?:\s*(?:(?:o|godz)\.?)?\s*(\d{1,2})[:.](\d{2}))?`
const polishDate = new RegExp(String.raw`(?:^|\D)${DATE}`)
const proposedDate = /(?:zaproponowano|nowy)\s+termin(?:\s*spotkania)?[:\-\s]*([^\n]+)$/i
const plainDate = new RegExp(String.raw`termin(?:\s*spotkania)?[:\-\s]*(${DATE})`, 'i')

const priceWords = /cena|oferta cenowa|propozycja cenowa|kontrofert|counteroffer|\bbid\b/i
const amountPatterns = [/(\d[\d\s.,]*)(?:pln|zł)/i, /(?:\sza|\sna|:)\s*(\d[\d\s.,]*)/i]

const actionWords: [RegExp, DealEventAction][] = [
  [/odrzucon|reject|declin/i, 'REJECTED'],
  [/zaakceptowan|accepted/i, 'ACCEPTED'],
  [/kontrofert|counter/i, 'COUNTERED'],
]

/** True for negations and questions, such as "Cena nie zostanie zaakceptowana" and "Czy zamykam sprzedaż?". */
export const isDeniedOrAsked = (text: string): boolean => /(^|[\s„"(])(nie|not|never|не)(?=[\s,.!)]|$)|\?/i.test(text)

/**
 * Older apps wrote proposals as plain sentences. A sentence counts only with a date or an amount. Even then it may be
 * ordinary text, so it also stays in the chat.
 */
export function readOldProposal(text: string, message: JsonRecord): DealEvent | null {
  if (isDeniedOrAsked(text)) return null
  const date = parseLegacyPolishDate(proposedDate.exec(text)?.[1] ?? plainDate.exec(text)?.[1] ?? '')
  if (date) return oldEvent(readFactsBeside(message), { entity: 'APPOINTMENT', proposedDate: date })
  if (!priceWords.test(text)) return null
  const beside = readFactsBeside(message)
  const amount = readOldAmount(text) || readLooseNumber(beside.amount)
  const action = actionWords.find(([words]) => words.test(text))?.[1]
  return amount > 0 ? oldEvent(beside, { entity: 'BID', amount, ...(action && { action }) }) : null
}

const oldEvent = (beside: FactsBeside, said: Partial<DealEvent> & Pick<DealEvent, 'entity'>): DealEvent => ({
  action: 'PROPOSED',
  amount: 0,
  proposedDate: null,
  bidId: said.entity === 'BID' ? readId(beside.bidId) : null,
  appointmentId: said.entity === 'BID' ? null : readId(beside.appointmentId),
  note: readText(beside.note),
  isFinalAcceptance: false,
  isOld: true,
  ...said,
})

/** Reads "12.05.24 o 14:30" in the device's time zone. Returns ISO 8601 in UTC; null if there is no date. */
export function parseLegacyPolishDate(text: string): string | null {
  const [, day, month, year, hour = 0, minute = 0] = polishDate.exec(text.trim())?.map(Number) ?? []
  const time = day
    ? new Date(year! < 100 ? 2000 + year! : year!, month! - 1, day, hour || 0, minute || 0).getTime()
    : Date.parse(/\d{4}-\d{2}-\d{2}\S*/.exec(text)?.[0] ?? '')
  return Number.isNaN(time) ? null : new Date(time).toISOString()
}

/** Reads separators of thousands in "450 000", "450.000" and "1.250.000,50", but a fraction in "12,5". */
function readOldAmount(text: string): number {
  for (const pattern of amountPatterns) {
    const digits = pattern.exec(text)?.[1]?.replace(/[\s.,]+(?=\d{3}(?!\d))/g, '')
    if (digits) return Math.round(readLooseNumber(digits))
  }
  return 0
}
