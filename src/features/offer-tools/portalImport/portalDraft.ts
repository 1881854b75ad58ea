import { type TextKey } from '@/core/i18n'
import { asRecord, type JsonRecord, readDecimal, readText } from '@/core/read'
import { formatOfferDescriptionForDisplay } from '@/domain/descriptionText'
import { isPositive, tidyNumber } from '@/domain/numberReaders'
import { readPosition } from '@/domain/places'

/**
 * A listing as the service has read it from a portal's page. Sent back whole, including fields that only the service
 * understands.
 */
export type PortalImportDraft = JsonRecord

/** Improved title and description. */
export type Presentation = JsonRecord | null

export const readAmount = (value: unknown): number => (typeof value === 'number' && isPositive(value) ? value : 0)

/** Null unless the text is a number above 0. */
export function parsePositiveDecimal(typed: string): number | null {
  const number = readDecimal(tidyNumber(typed))
  return isPositive(number) ? number : null
}

export const readTexts = (list: unknown): string[] =>
  Array.isArray(list) ? list.map(readText).filter(text => text !== '') : []

export const readPin = ({ lat, lng }: PortalImportDraft) =>
  lat === null || lat === undefined || lng === null || lng === undefined ? null : readPosition(lat, lng)

export const titleOf = (draft: PortalImportDraft, presentation: Presentation): string =>
  readText(asRecord(presentation).title) || readText(draft.title)

/** Plain text in its paragraphs. */
export const descriptionOf = (draft: PortalImportDraft, presentation: Presentation): string =>
  (readText(asRecord(presentation).descriptionHtml) || readText(draft.descriptionText))
    .split(/<\/p>/i)
    .map(formatOfferDescriptionForDisplay)
    .filter(Boolean)
    .join('\n\n')

/** Blanks don't count as a city. */
export const hasPlace = ({ city, district }: PortalImportDraft): boolean => readText(city || district) !== ''

/** Missing data without which no listing can be created. */
export const collectImportGaps = (draft: PortalImportDraft): TextKey[] => {
  const gaps: [isMissing: boolean, text: TextKey][] = [
    [readPin(draft) === null, 'offer.portalImport.gaps.pin'],
    [readAmount(draft.price) === 0, 'offer.portalImport.gaps.price'],
    [readAmount(draft.area) === 0, 'offer.portalImport.gaps.area'],
    [!hasPlace(draft), 'offer.portalImport.gaps.place'],
  ]
  return gaps.flatMap(([isMissing, text]) => (isMissing ? text : []))
}

const ROUGH = /przybliżon|obszar|approx|пример/i

export function placeModeOf(draft: PortalImportDraft): TextKey {
  if (ROUGH.test(readTexts(draft.locationWarnings).join(' '))) return 'offer.portalImport.preview.rough'
  return readPin(draft) ? 'offer.portalImport.preview.exact' : 'offer.portalImport.preview.noPin'
}
