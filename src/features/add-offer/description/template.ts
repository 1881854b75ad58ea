import { fillText, getAppLocale } from '@/core/i18n'
import { HEATING_CHOICES } from '@/domain/listing'
import {
  averageInDescriptions,
  compareWithAverage,
  isMarketKnown,
  plnFromListingAmount,
  pricePerSquareMetre,
} from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { REST_OF_COUNTRY_CITY, stripHouseNumber, UNKNOWN_LOCALITY } from '@/domain/places'
import { formatPolishNumber } from '@/domain/polishNumber'
import { catalogues } from '@/i18n'

import { type OfferDraft } from '../draft/draft'
import { floorOf, resolvePlotAreaForSubmit } from '../draft/parameters'

/** The phrases exist in two languages; a description is written in one of them as a whole. */
const getTexts = () => catalogues[getAppLocale() === 'en' ? 'en' : 'pl'].addOffer
type Texts = ReturnType<typeof getTexts>

const oneOf = <Item>(items: readonly Item[]): Item => items[Math.floor(Math.random() * items.length)]!

const shuffled = <Item>(items: readonly Item[]): Item[] =>
  items
    .map(item => ({ item, place: Math.random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item)

/** A description made on the device, worded anew each time. `rate` is in PLN for 1 EUR. */
export function composeDescription(draft: OfferDraft, rate: number): string {
  const texts = getTexts()
  const { ai } = texts.step5
  const { propertyType, condition, transactionType } = draft
  const frame = condition ? ai.bodyTemplate : ai.bodyTemplate.replace(SENTENCE_ON_CONDITION, '')
  const text = fillText(frame, {
    intro: oneOf(ai.intros),
    propertyType: ai.propertyType[typeNames[propertyType]],
    transaction: transactionType === 'RENT' ? ai.transaction.rent : ai.transaction.sell,
    location: locationOf(draft) || ai.locationFallback,
    condition: condition && ai.condition[conditionNames[condition]],
    neighborhoodSection: ai.sections.neighborhood,
    randomPoi: oneOf(ai.poi),
    enrichedPoi: shuffled(surroundings(draft, ai)).slice(0, 3).join('\n'),
    ...(isMarketKnown(draft) && marketTexts(draft, rate, ai)),
    amenitiesSection: ai.sections.amenities,
    amenitiesText: amenityLines(draft, ai),
    parametersSection: ai.sections.parameters,
    bullets: parameterLines(draft, texts)
      .map(line => `\n${line}`)
      .join(''),
  })
  // What a listing has nothing to say about leaves no gap.
  return text.replace(/\n{3,}/g, '\n\n')
}

/** A plot has no condition. */
const SENTENCE_ON_CONDITION = / [^.\n]*\{\{condition\}\}[^.\n]*\./

const typeNames = { '': 'flat', FLAT: 'flat', HOUSE: 'house', PLOT: 'plot', PREMISES: 'premises' } as const
const conditionNames = { READY: 'ready', RENOVATION: 'renovation', DEVELOPER: 'developer' } as const

function locationOf({ city, district }: OfferDraft): string {
  const named = district === UNKNOWN_LOCALITY ? '' : district.trim()
  return (city === REST_OF_COUNTRY_CITY ? [named] : [city.trim(), named]).filter(Boolean).join(', ')
}

const surroundings = ({ city, lat, lng }: OfferDraft, ai: Texts['step5']['ai']): string[] => [
  ...ai.poiCandidates,
  ...(city === 'Warszawa' ? ai.poiWarsaw : []),
  ...(lat && lng ? [ai.poiPin] : []),
]

function marketTexts({ city, area, price, priceCurrency }: OfferDraft, rate: number, ai: Texts['step5']['ai']) {
  const average = averageInDescriptions(city)
  const pricePln = plnFromListingAmount(readLooseNumber(price), priceCurrency, rate)
  const perMetre = pricePerSquareMetre(pricePln, readLooseNumber(area))
  const { percent, level } = compareWithAverage(perMetre ?? average, average)
  const [header, narratives] = {
    low: [ai.marketHeader.bargain, ai.marketOccasion] as const,
    usual: [ai.marketHeader.fair, ai.marketFair] as const,
    high: [ai.marketHeader.premium, ai.marketPremium] as const,
  }[level]
  const spread = perMetre && {
    offerPrice: formatPolishNumber(perMetre),
    avgPrice: formatPolishNumber(average),
    sign: percent > 0 ? '+' : '',
    percent,
  }
  return {
    marketSection: ai.sections.market,
    marketHeader: header,
    marketNarrative: oneOf(narratives),
    marketSpread: spread && `\n${fillText(ai.marketSpread, spread)}`,
  }
}

function amenityLines(draft: OfferDraft, { amenities }: Texts['step5']['ai']): string {
  const present = [
    draft.hasBalcony && amenities.balcony,
    draft.hasParking && amenities.parking,
    draft.hasStorage && amenities.storage,
    draft.hasElevator && amenities.elevator,
    draft.hasGarden && amenities.garden,
    draft.isFurnished && amenities.furnished,
  ].filter(Boolean)
  return present.map(name => `✓ ${name}`).join('\n') || amenities.none
}

function parameterLines(draft: OfferDraft, { step5: { ai }, step3, common }: Texts): string[] {
  const { bullets } = ai
  const { transactionType, propertyType, condition, area, price, priceCurrency } = draft
  const floor = floorOf(draft)
  const isRent = transactionType === 'RENT'
  const perMetre = pricePerSquareMetre(readLooseNumber(price), readLooseNumber(area))
  const [, heating] = HEATING_CHOICES.find(([value]) => value === draft.heating) ?? HEATING_CHOICES[0]
  const squareMetres = (size: string | null) => size && `${size} m²`
  const amount = (typed: string | number | null, currency = 'PLN') => {
    const value = readLooseNumber(typed)
    return value > 0 && `${formatPolishNumber(value)} ${currency}`
  }
  const lines: [label: string, value: string | false | null][] = [
    [bullets.transaction, transactionType && ai.transactionLabels[isRent ? 'rent' : 'sell']],
    [bullets.propertyType, propertyType && ai.propertyTypeLabels[typeNames[propertyType]]],
    [bullets.area, propertyType !== 'PLOT' && squareMetres(area)],
    [bullets.plotArea, squareMetres(resolvePlotAreaForSubmit(draft))],
    [bullets.rooms, draft.rooms],
    [bullets.floor, floor === 'Parter' ? common.groundFloor : floor],
    [bullets.yearBuilt, draft.yearBuilt],
    [bullets.price, amount(price, priceCurrency)],
    [bullets.pricePerSqm, amount(perMetre, priceCurrency)],
    [bullets.adminFee, !isRent && amount(draft.adminFee)],
    [bullets.deposit, isRent && amount(draft.deposit)],
    [bullets.condition, condition && ai.conditionLabels[conditionNames[condition]]],
    [bullets.heating, step3.heating[heating]],
    [bullets.location, locationOf(draft) || ai.locationFallback],
    [bullets.address, publicStreet(draft)],
    [bullets.locationMode, ai.locationMode[draft.isExactLocation ? 'exact' : 'approximate']],
  ]
  return lines.flatMap(([label, value]) => (value ? `${label} ${value}` : []))
}

/** Nobody but the owner is to know the flat's number, nor that of the house while the address is hidden. */
const publicStreet = ({ street, isExactLocation }: OfferDraft): string =>
  isExactLocation ? street.trim().replace(FLAT_NUMBER, '$1') : stripHouseNumber(street)

const FLAT_NUMBER = /(\d\s*\p{L}?)(?:\s*\/\s*|[\s,]+(?:m|lok|mieszkanie|lokal)\.?\s*)\d+\s*\p{L}?$/iu
