/*
 * Turns the three numeric limits of a calibration into editable texts and back into numbers.
 */
import { RADAR_ANY_YEAR } from '@/domain/radarScore'

import { type RadarFilters } from '../matching/filters'

/**
 * The lowest value of each field; its keys also define `NumberField`.
 */
const least = { maxPrice: 0, minArea: 0, minYear: RADAR_ANY_YEAR }

type NumberField = keyof typeof least

/** Contents of the number fields: digits, or empty. */
export type NumberTexts = Readonly<Record<NumberField, string>>

export const textsOf = ({ maxPrice, minArea, minYear }: Pick<RadarFilters, NumberField>): NumberTexts => ({
  maxPrice: String(maxPrice),
  minArea: String(minArea),
  minYear: String(minYear),
})

/**
 * `Number('')` is 0, so an emptied field falls back to its lowest value. Other text than digits
 * would come out as NaN.
 */
const read = (texts: NumberTexts, field: NumberField) => Math.max(least[field], Number(texts[field]))

export const readNumbers = (texts: NumberTexts) => ({
  maxPrice: read(texts, 'maxPrice'),
  minArea: read(texts, 'minArea'),
  minYear: read(texts, 'minYear'),
})
