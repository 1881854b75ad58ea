import { readText } from '@/core/read'

const LETTER = '[a-ząćęłńóśźż]'
const NUMBER = `\\d+(?:\\s?${LETTER})?`
const PART = `(?:${NUMBER}|${LETTER}\\d*)`
const PART_WORD = '(?:nr|numer|m|mieszk|mieszkanie|lok|lokal|apt|apartament|kl|klatka)\\.?'

/** Such as "5A/3", "nr 5", "5 - 7", "12 B", "5 m. 12" or "5, lok. U3" at the end of a street line. */
const HOUSE_NUMBER_AT_END = new RegExp(
  `[\\s,]+(?:(?:nr|numer)\\.?\\s*)?${NUMBER}(?:\\s*[-/]\\s*${PART})*(?:[\\s,/]*${PART_WORD}\\s*${PART})*$`,
  'i',
)

/** The street line for people who may not see the exact address. */
export const stripHouseNumber = (street: unknown): string => readText(street).replace(HOUSE_NUMBER_AT_END, '')

/** Whether the exact address is public. */
export const resolveIsExactLocation = (value: unknown): boolean =>
  value !== false && value !== 0 && value !== '0' && value !== 'false'

export const defaultExactLocationForPropertyType = (propertyType: unknown): boolean =>
  !['HOUSE', 'PLOT'].includes(readText(propertyType).toUpperCase())
