import { fillText, getAppLocale } from '@/core/i18n'
import { describeMarket, HEATING_CHOICES, publicStreet, formatPlainAmount } from '@/domain/listing'
import { pricePerSquareMetre } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { REST_OF_COUNTRY_CITY, UNKNOWN_LOCALITY } from '@/domain/places'
import { catalogues } from '@/i18n'

import { type OfferDraft } from '../draft/draft'
import { floorOf, resolvePlotAreaForSubmit } from '../draft/parameters'

/** The phrases exist only in Polish and English; all other languages get Polish. */
const getTexts = () => catalogues[getAppLocale() === 'en' ? 'en' : 'pl'].addOffer
type Texts = ReturnType<typeof getTexts>

/** Returns random numbers from 0 to 1. */
type Dice = () => number

/** Seeded: the same `wording` gives the same numbers. */
function diceFor(wording: number): Dice {
  let last = 1 + Math.floor(wording * 2_000_000_000)
  return () => (last = (last * 48_271) % 2_147_483_647) / 2_147_483_647
}

const oneOf = <Item>(items: readonly Item[], dice: Dice): Item => items[Math.floor(dice() * items.length)]!

const shuffled = <Item>(items: readonly Item[], dice: Dice): Item[] =>
  items
    .map(item => ({ item, place: dice() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item)

/**
 * Composes a description on the device. `wording`, from 0 to 1, selects the phrases: with the same value, texts differ
 * only where the drafts do. `rate` is in PLN for 1 EUR.
 */
export function composeDescription(draft: OfferDraft, rate: number, wording: number): string {
  const texts = getTexts()
  const dice = diceFor(wording)
  const { ai } = texts.step5
  const { propertyType, condition, transactionType } = draft
  const frame = condition ? ai.bodyTemplate : ai.bodyTemplate.replace(SENTENCE_ON_CONDITION, '')
  const text = fillText(frame, {
    intro: oneOf(ai.intros, dice),
    propertyType: ai.propertyType[typeNames[propertyType]],
    transaction: transactionType === 'RENT' ? ai.transaction.rent : ai.transaction.sell,
    location: locationOf(draft) || ai.locationFallback,
    condition: condition && ai.condition[conditionNames[condition]],
    neighborhoodSection: ai.sections.neighborhood,
    randomPoi: oneOf(ai.poi, dice),
    enrichedPoi: shuffled(surroundings(draft, ai), dice).slice(0, 3).join('\n'),
    ...marketTexts(draft, rate, ai, dice),
    amenitiesSection: ai.sections.amenities,
    amenitiesText: amenityLines(draft, ai),
    parametersSection: ai.sections.parameters,
    bullets: parameterLines(draft, texts)
      .map(line => `\n${line}`)
      .join(''),
  })
  // Empty sections leave no gap.
  return text.replace(/\n{3,}/g, '\n\n')
}

/** Left out for drafts without a condition, such as plots. */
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

function marketTexts(draft: OfferDraft, rate: number, ai: Texts['step5']['ai'], dice: Dice) {
  const market = describeMarket(draft, rate, ai)
  if (!market) return {}
  const [marketHeader, ...narratives] = market.phrases
  return {
    marketSection: ai.sections.market,
    marketHeader,
    marketNarrative: oneOf(narratives, dice),
    marketSpread: market.spread && `\n${market.spread}`,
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
  const lines: [label: string, value: string | false | null][] = [
    [bullets.transaction, transactionType && ai.transactionLabels[isRent ? 'rent' : 'sell']],
    [bullets.propertyType, propertyType && ai.propertyTypeLabels[typeNames[propertyType]]],
    [bullets.area, propertyType !== 'PLOT' && squareMetres(area)],
    [bullets.plotArea, squareMetres(resolvePlotAreaForSubmit(draft))],
    [bullets.rooms, draft.rooms],
    [bullets.floor, floor === 'Parter' ? common.groundFloor : floor],
    [bullets.yearBuilt, draft.yearBuilt],
    [bullets.price, formatPlainAmount(readLooseNumber(price), priceCurrency)],
    [bullets.pricePerSqm, formatPlainAmount(perMetre, priceCurrency)],
    [bullets.adminFee, !isRent && formatPlainAmount(readLooseNumber(draft.adminFee))],
    [bullets.deposit, isRent && formatPlainAmount(readLooseNumber(draft.deposit))],
    [bullets.condition, condition && ai.conditionLabels[conditionNames[condition]]],
    [bullets.heating, step3.heating[heating]],
    [bullets.location, locationOf(draft) || ai.locationFallback],
    [bullets.address, publicStreet(draft)],
    [bullets.locationMode, ai.locationMode[draft.isExactLocation ? 'exact' : 'approximate']],
  ]
  return lines.flatMap(([label, value]) => (value ? `${label} ${value}` : []))
}
