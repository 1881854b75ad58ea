import { readDecimal } from './places/text'

/** The whole text has to be a number, blanks around it aside; NaN otherwise. */
export const readWholeText = (text: string): number => readDecimal(text.trim()) ?? NaN

/** The number that the text begins with, whatever follows it; NaN when it begins with none. */
export const readLeadingPart = (text: string): number => parseFloat(text)

/** A typed amount without its blanks, and with a decimal point. */
export const tidyAmount = (text: string): string => text.replace(/\s/g, '').replace(',', '.')

/** For fields in which something missing or unreadable means nothing. */
export function readNumberOrZero(value: unknown): number {
  const number = typeof value === 'string' ? readWholeText(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : 0
}
