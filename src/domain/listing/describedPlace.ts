import { step5Ai as english } from '@/i18n/en/addOffer/step5Ai'
import { step5Ai as polish } from '@/i18n/pl/addOffer/step5Ai'

import { stripHouseNumber } from '../places/streetAddress'
import { normalizeLocationMatch } from '../places/text'

export type DescribedPlace = {
  street: string
  isExactLocation: boolean
  /** Poland if missing. */
  localityCountryCode?: string
}

const FLAT_NUMBER = /(\d\s*\p{L}?)(?:\s*\/\s*|[\s,]+(?:m|lok|mieszkanie|lokal)\.?\s*)\d+\s*\p{L}?$/iu
/** Abroad the house number may come first, as in "12 Rue de Rivoli", but not in "5th Avenue". */
const NUMBER_IN_FRONT = /^\d+\p{L}?(?:[/-]\d+\p{L}?)?,?\s(?=\D)/u

/**
 * The street as anybody may see it: without the flat number, and without the house number if the address is hidden.
 * Empty in a village whose addresses are only numbers.
 */
export function publicStreet({ street, isExactLocation, localityCountryCode }: DescribedPlace): string {
  if (isExactLocation) return street.trim().replace(FLAT_NUMBER, '$1')
  const line = stripHouseNumber(street)
  const isAbroad = (localityCountryCode || 'PL') !== 'PL'
  const name = isAbroad ? line.replace(NUMBER_IN_FRONT, '') : line
  return /\p{L}{2}/u.test(name) ? name : ''
}

/** The description with the app's address line as the public may read it. Another device may have saved an older line. */
export function withPublicAddress(description: string, place: DescribedPlace): string {
  const exact = publicStreet({ ...place, isExactLocation: true })
  const lines = description.split('\n').map(line => {
    const label = [polish, english].map(({ bullets }) => bullets.address).find(each => line === `${each} ${exact}`)
    return label ? `${label} ${publicStreet(place) || '—'}` : line
  })
  return lines.join('\n')
}

type Texts = { title: string; description: string; isExactLocation: boolean }

/**
 * The lines that seem to tell the house number behind the name of a hidden home's street. Only a guess, because owners
 * decide what to change. If `address` has no number, any right behind the name counts.
 */
export function linesWithHouseNumber({ title, description, isExactLocation }: Texts, address: string): string {
  const street = stripHouseNumber(address)
  const name = wordsOf(street).at(-1)
  if (isExactLocation || !name) return ''
  const number = /\d+/.exec(address.slice(street.length))?.[0]
  // Polish names are declined: "Ogrodowa", "przy Ogrodowej".
  const stem = name.slice(0, Math.max(3, name.length - 3))
  const isTold = (word: string, at: number, words: string[]) =>
    word.startsWith(stem) && (number ? words.slice(at + 1, at + 5).includes(number) : /\d/.test(words[at + 1] ?? ''))
  return [title, ...description.split('\n')].filter(line => wordsOf(line).some(isTold)).join('\n')
}

/** Numbers that count or measure: "3 pokoje", "54,5 m²". */
const AMOUNT = /\d[\d.,]*(?=[\s-]?(?:pok|m²|m2))/giu

const wordsOf = (text: string) => (text.replace(AMOUNT, 'x').match(/\p{L}+|\d+|,/gu) ?? []).map(normalizeLocationMatch)
