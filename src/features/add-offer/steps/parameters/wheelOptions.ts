import { type Translate } from '@/core/i18n'
import { readLooseNumber } from '@/domain/numberReaders'
import { buildYearBuiltPickerValues } from '@/domain/yearBuilt'
import { formatFloorSummary, heatingOptions } from '@/listing-ui'
import { type WheelOption } from '@/ui'

import { type OfferDraft } from '../../draft/draft'

/** From, to and step, in m². */
type Range = readonly [from: number, to: number, step: number]

const sizes = (...ranges: Range[]): readonly string[] =>
  ranges.flatMap(([from, to, step]) =>
    Array.from({ length: (to - from) / step + 1 }, (_, index) => String(from + index * step)),
  )

const flatSizes = sizes([15, 80, 1], [82, 120, 2], [125, 200, 5], [210, 400, 10])
const houseSizes = sizes([30, 150, 1], [155, 250, 5], [260, 600, 10])
const plotSizes = sizes([100, 2000, 10], [2100, 10_000, 100], [11_000, 50_000, 500])

export const areaOptions = (t: Translate, area: string, type: OfferDraft['propertyType']) =>
  sizeOptions(t, area, type === 'PLOT' ? plotSizes : type === 'HOUSE' ? houseSizes : flatSizes)

export const plotAreaOptions = (t: Translate, plotArea: string) => sizeOptions(t, plotArea, plotSizes)

const sizeOptions = (t: Translate, value: string, values: readonly string[]) =>
  withEmpty(t, withCurrentValue(values, value), size => `${size} m²`)

/** Adds the current value if the list lacks it, such as one chosen for another property type. */
export const withCurrentValue = (values: readonly string[], value: string): readonly string[] =>
  readLooseNumber(value) > 0 && !values.includes(value)
    ? [...values, value].sort((a, b) => readLooseNumber(a) - readLooseNumber(b))
    : values

const upTo = (last: number) => Array.from({ length: last }, (_, index) => String(index + 1))

export const roomOptions = (t: Translate) => withEmpty(t, upTo(10))
export const floorOptions = (t: Translate) =>
  withEmpty(t, ['Parter', ...upTo(30)], floor => formatFloorSummary(floor, t))
export const yearOptions = (t: Translate) => withEmpty(t, buildYearBuiltPickerValues().slice(1))
export const heatingChoices = (t: Translate) =>
  heatingOptions.wizard.map(({ value, title }) => ({ value, label: t(title) }))

const withEmpty = (t: Translate, values: readonly string[], labelOf = (value: string) => value): WheelOption[] => [
  { value: '', label: t('addOffer.common.pickerEmpty') },
  ...values.map(value => ({ value, label: labelOf(value) })),
]
