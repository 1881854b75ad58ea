import { readText } from '@/core/read'
import { publicStreet, updatePlaceLines } from '@/domain/listing/describedPlace'
import { PRICE_LABELS } from '@/domain/listing/priceSentence'

import { type Db } from '../../lib/database'
import { placeText, priceText } from '../rules'
import { type ListingRow } from '../store'

export const LOCALES = ['pl', 'en', 'ru'] as const
type Locale = (typeof LOCALES)[number]

/** Longer than any valid field. Searching an endless text for numbers would block the event loop. */
const LONGEST_FACT = 200

/** The fields that the owner has filled in so far, as typed. */
type Draft = Record<string, unknown>

interface Phrases {
  kinds: Record<string, string>
  anyKind: string
  forSale: (kind: string) => string
  forRent: (kind: string) => string
  conditions: Record<string, string>
  labels: Record<'area' | 'place' | 'rooms' | 'floor' | 'yearBuilt' | 'extras' | 'price' | 'rent', string>
  groundFloor: string
  extras: Record<string, string>
  ending: string
}

const PHRASES: Record<Locale, Phrases> = {
  pl: {
    kinds: { FLAT: 'mieszkanie', HOUSE: 'dom', PLOT: 'działka', PREMISES: 'lokal użytkowy' },
    anyKind: 'nieruchomość',
    forSale: kind => `Na sprzedaż ${kind}.`,
    forRent: kind => `Do wynajęcia ${kind}.`,
    conditions: {
      READY: 'Można się wprowadzić od razu.',
      RENOVATION: 'Wnętrze jest do remontu, więc urządzisz je po swojemu.',
      DEVELOPER: 'Stan deweloperski pozwala zaplanować wnętrze od początku.',
    },
    labels: {
      area: 'Powierzchnia',
      place: 'Lokalizacja',
      rooms: 'Liczba pokoi',
      floor: 'Piętro',
      yearBuilt: 'Rok budowy',
      extras: 'Dodatkowo',
      ...PRICE_LABELS.pl,
    },
    groundFloor: 'parter',
    extras: {
      hasBalcony: 'balkon',
      hasParking: 'miejsce postojowe',
      hasStorage: 'komórka lokatorska',
      hasElevator: 'winda',
      hasGarden: 'ogród',
      isFurnished: 'umeblowanie',
    },
    ending: 'Zapraszam do kontaktu i na prezentację.',
  },
  en: {
    kinds: { FLAT: 'Flat', HOUSE: 'House', PLOT: 'Plot of land', PREMISES: 'Commercial premises' },
    anyKind: 'Property',
    forSale: kind => `${kind} for sale.`,
    forRent: kind => `${kind} for rent.`,
    conditions: {
      READY: 'Ready to move in.',
      RENOVATION: 'To be renovated, so you can arrange it your own way.',
      DEVELOPER: 'Unfinished inside, so you can plan it from scratch.',
    },
    labels: {
      area: 'Area',
      place: 'Location',
      rooms: 'Rooms',
      floor: 'Floor',
      yearBuilt: 'Year built',
      extras: 'Also included',
      ...PRICE_LABELS.en,
    },
    groundFloor: 'ground floor',
    extras: {
      hasBalcony: 'balcony',
      hasParking: 'parking space',
      hasStorage: 'storage room',
      hasElevator: 'lift',
      hasGarden: 'garden',
      isFurnished: 'furniture',
    },
    ending: 'Get in touch to arrange a viewing.',
  },
  ru: {
    kinds: { FLAT: 'квартира', HOUSE: 'дом', PLOT: 'участок', PREMISES: 'коммерческое помещение' },
    anyKind: 'недвижимость',
    forSale: kind => `На продажу: ${kind}.`,
    forRent: kind => `В аренду: ${kind}.`,
    conditions: {
      READY: 'Можно заселяться сразу.',
      RENOVATION: 'Требуется ремонт, поэтому всё можно обустроить по-своему.',
      DEVELOPER: 'Без отделки: интерьер можно спланировать с нуля.',
    },
    labels: {
      area: 'Площадь',
      place: 'Расположение',
      rooms: 'Количество комнат',
      floor: 'Этаж',
      yearBuilt: 'Год постройки',
      extras: 'Дополнительно',
      ...PRICE_LABELS.ru,
    },
    groundFloor: 'нулевой',
    extras: {
      hasBalcony: 'балкон',
      hasParking: 'парковочное место',
      hasStorage: 'кладовая',
      hasElevator: 'лифт',
      hasGarden: 'сад',
      isFurnished: 'мебель',
    },
    ending: 'Свяжитесь со мной, чтобы договориться о просмотре.',
  },
}

/** Returns a description for the draft. Leaves out apartment and land-register number. */
export function describe(draft: Draft, locale: Locale): string {
  const { labels, ...phrases } = PHRASES[locale]
  const typed = (name: string) => readText(draft[name]).slice(0, LONGEST_FACT)
  const line = (label: string, value: string) => (value ? `${label}: ${value}.` : '')

  const isRent = typed('transactionType') === 'RENT'
  const isPlot = typed('propertyType') === 'PLOT'
  const kind = phrases.kinds[typed('propertyType')] ?? phrases.anyKind
  const floor = /^(parter|0)$/i.test(typed('floor')) ? phrases.groundFloor : typed('floor')
  const extras = Object.entries(phrases.extras).flatMap(([name, text]) => (draft[name] === true ? [text] : []))

  const paragraphs = [
    [
      isRent ? phrases.forRent(kind) : phrases.forSale(kind),
      isPlot ? '' : phrases.conditions[typed('condition')],
      line(labels.place, placeOf(typed)),
    ],
    [
      line(labels.area, typed('area') && `${typed('area').replace(/[.,]/, locale === 'en' ? '.' : ',')} m²`),
      line(labels.rooms, typed('rooms')),
      line(labels.floor, floor),
      line(labels.yearBuilt, typed('yearBuilt') || typed('buildYear')),
      line(labels.extras, extras.join(', ')),
    ],
    [line(isRent ? labels.rent : labels.price, priceOf(typed)), phrases.ending],
  ]
  return paragraphs
    .map(sentences => sentences.filter(Boolean).join(' '))
    .filter(Boolean)
    .join('\n\n')
}

/** Without the house number, because the owner may hide the address later. */
function placeOf(typed: (name: string) => string): string {
  const street = publicStreet({
    street: typed('street'),
    isExactLocation: false,
    localityCountryCode: typed('localityCountryCode'),
  })
  return placeText(typed('city'), typed('district'), street)
}

function priceOf(typed: (name: string) => string): string {
  const amount = Math.round(Number(typed('price').replace(/\s/g, '').replace(',', '.')))
  return amount > 0 ? priceText(amount, typed('priceCurrency')) : ''
}

const placeIn = ({ street, isExactLocation, localityCountryCode }: ListingRow) => ({
  street: street ?? '',
  isExactLocation: Boolean(isExactLocation),
  localityCountryCode,
})

/** Updates the description's generated lines about the place. Call after every write of address or description. */
export function followPlace(db: Db, listing: ListingRow, before = listing): ListingRow {
  const description = updatePlaceLines(listing.description, placeIn(before), placeIn(listing))
  db.update('listings', listing.id, { description })
  return { ...listing, description }
}
