/*
 * Generates random homes and derives from each both the draft that an owner would enter and the
 * row that the service should store. `describe` replays all rounds of answers on one draft, using
 * the wizard's own patches, while `expectedRow` looks at the last round alone, so anything left
 * over from an earlier round shows up as a difference. File names are built from the title, so
 * `describe` and `sentFiles` agree only if they get the same home and title.
 */
import * as fc from 'fast-check'

import { eachEnteredAmenity } from '@/domain/listing'
import { type OfferDraft } from '@/features/add-offer/draft/draft'
import { sampleDraft } from '@/features/add-offer/draft/sampleDraft'
import { propertyTypePatch, transactionPatch } from '@/features/add-offer/steps/type/choices'

import { type ListingRow } from '../../service/listings/store'

const pinAt = (street: string, lat: number, lng: number) => ({ ...sampleDraft, street, lat, lng, pinFor: street })
const inPoland = { localityCountry: 'Polska', localityCountryCode: 'PL' }

/** Where a home may be: the draft after the wizard's second step, and the columns that the service stores. */
const places = {
  city: {
    draft: pinAt('Wolska 56', 52.2347, 20.9614),
    stored: { ...inPoland, city: 'Warszawa', district: 'Wola' },
  },
  village: {
    draft: { ...pinAt('Nędzówka 5', 49.29, 19.88), city: 'Reszta kraju', district: 'Kościelisko' },
    stored: { ...inPoland, city: 'Kościelisko', district: 'Inny obszar' },
  },
  abroad: {
    draft: {
      ...pinAt('Hauptweg 1', 52.5, 13.4),
      ...{ city: 'Reszta kraju', district: 'Berlin', localityCountry: 'Niemcy', localityCountryCode: 'DE' },
    },
    stored: { localityCountry: 'Niemcy', localityCountryCode: 'DE', city: 'Berlin', district: 'Inny obszar' },
  },
}

const isMaybe = fc.boolean()
/**
 * Gives an empty text or a number from 1 up, never "0", so an expected admin fee of null always
 * stems from a field left empty.
 */
const amount = (max: number) => fc.oneof(fc.constant(''), fc.integer({ min: 1, max }).map(String))

/** The owner's answers in the wizard. */
const anyAnswers = fc.record({
  transactionType: fc.constantFrom('SELL' as const, 'RENT' as const),
  propertyType: fc.constantFrom('FLAT' as const, 'HOUSE' as const, 'PLOT' as const, 'PREMISES' as const),
  condition: fc.constantFrom('READY' as const, 'RENOVATION' as const, 'DEVELOPER' as const),
  area: fc.integer({ min: 15, max: 400 }).map(String),
  plotArea: fc.integer({ min: 100, max: 5000 }).map(String),
  rooms: fc.integer({ min: 1, max: 10 }).map(String),
  floor: fc.constantFrom('Parter', '1', '12', '30'),
  yearBuilt: fc.constantFrom('1800', '1998', '2026'),
  heating: fc.constantFrom('', 'Miejskie', 'Gazowe'),
  amenities: fc.record(eachEnteredAmenity(() => isMaybe)),
  papers: fc.constantFrom(
    { apartmentNumber: '', landRegistryNumber: '' },
    { apartmentNumber: '14', landRegistryNumber: 'WA4N/00012345/6' },
  ),
  isExactLocation: isMaybe,
  priceCurrency: fc.constantFrom('PLN' as const, 'EUR' as const),
  price: fc.integer({ min: 1, max: 99_999_999 }).map(String),
  adminFee: amount(10_000),
  deposit: amount(100_000),
  agentCommissionPercent: fc.constantFrom('', '0', '2,5', '123', '1233,3333'),
  description: fc.constantFrom('', 'Opis domu.\nZ ogrodem.'),
})
type Answers = typeof anyAnswers extends fc.Arbitrary<infer T> ? T : never

const anyStory = fc.record({
  place: fc.constantFrom('city' as const, 'village' as const, 'abroad' as const),
  /** Each round of answers overwrites the one before. */
  rounds: fc.array(anyAnswers, { minLength: 1, maxLength: 3 }),
  photos: fc.array(fc.constantFrom('jpg', 'png', 'HEIC'), { minLength: 1, maxLength: 4 }),
  hasFloorPlan: isMaybe,
})
export type Home = typeof anyStory extends fc.Arbitrary<infer T> ? T : never

/** A home to publish. Reports of failures print only the kinds, as each fault names the wrong field itself. */
export const anyHome = anyStory.map((home): Home => {
  // A home with two rounds is printed as, for example, "[SELL FLAT, then RENT PLOT]".
  const kinds = home.rounds.map(({ transactionType, propertyType }) => `${transactionType} ${propertyType}`)
  return Object.assign(home, { [fc.toStringMethod]: () => `[${kinds.join(', then ')}]` })
})

/**
 * Decides about papers on both sides: abroad they are neither entered in the draft nor expected in
 * the row.
 */
const isInPoland = ({ place }: Home) => place !== 'abroad'

/** Fills in only the fields that the wizard shows for this kind of home. */
function answer(draft: OfferDraft, answers: Answers, hasPapers: boolean): OfferDraft {
  const { transactionType, propertyType, area, amenities, papers } = answers
  const { condition, plotArea, rooms, floor, yearBuilt, heating } = answers
  const { isExactLocation, priceCurrency, price, adminFee, deposit, agentCommissionPercent, description } = answers
  const isPlot = propertyType === 'PLOT'
  const isHouse = propertyType === 'HOUSE'
  // Each patch gets the new choice together with the one that the draft held before, so this has
  // to be worked out before the new choice replaces it.
  const ofKind = { ...draft, ...transactionPatch(transactionType, draft.transactionType) }
  // Later spreads win, so an answer overrides what a patch has set for the same field. A condition
  // that is false spreads nothing and leaves the draft's value alone. A plot has a single size,
  // which goes into both `area` and `plotArea`, whereas a house gets two separate ones. Only flats
  // and premises get a floor.
  return {
    ...ofKind,
    ...propertyTypePatch(propertyType, ofKind.propertyType),
    ...{ isExactLocation, priceCurrency, price, adminFee, agentCommissionPercent, description },
    ...(isPlot ? { area, plotArea: area } : { condition, area, rooms, yearBuilt, heating, ...amenities }),
    ...(isHouse && { plotArea }),
    ...(!isPlot && !isHouse && { floor }),
    ...(!isPlot && hasPapers && papers),
    ...(transactionType === 'RENT' && { deposit }),
  }
}

export function describe(home: Home, title: string): OfferDraft {
  const files = filesOf(home, title)
  // Each round starts from the draft that the previous one left. With RENT and then SELL, the
  // deposit of the first round is still in the draft when the second begins, and only the
  // transaction patch can remove it.
  const described = home.rounds.reduce(
    (draft, answers) => answer(draft, answers, isInPoland(home)),
    places[home.place].draft as OfferDraft,
  )
  // The title and files are set last, so they don't depend on the rounds.
  return { ...described, title, images: files.images, floorPlan: files.floorPlan }
}

const filesOf = ({ photos, hasFloorPlan }: Home, title: string) => {
  const name = title.replace(/\W/g, '')
  return {
    images: photos.map((type, index) => `file:///${name}-${index}.${type}`),
    floorPlan: hasFloorPlan ? `file:///${name}-plan.png` : null,
  }
}

/**
 * An empty text becomes 0 and then null. A "0" would end up as null too.
 */
const orNull = (amount: string) => Number(amount) || null

/** The columns that the service has to store, after the last round of answers. */
export function expectedRow(home: Home, title: string, { role }: { role: string }): Partial<ListingRow> {
  // There is at least one round, as the generator sets a minimum length of 1.
  const answers = home.rounds.at(-1)!
  const { transactionType, propertyType, agentCommissionPercent: percent } = answers
  const isPlot = propertyType === 'PLOT'
  // True for flats and premises, the same kinds for which `answer` fills in the floor.
  const hasFloors = !isPlot && propertyType !== 'HOUSE'
  // The wizard and the stored row use different words for this one condition; the other two are
  // the same in both.
  const condition = answers.condition === 'RENOVATION' ? 'TO_RENOVATION' : answers.condition
  // The row holds 0 or 1 instead of booleans. Amenities are drawn for plots too, but never entered
  // there, so a plot has to have 0 in each.
  const amenities = Object.entries(answers.amenities).map(([name, isThere]) => [name, Number(isThere && !isPlot)])
  // Empty texts turn into null further down, so a plot or a home abroad is expected to have no
  // papers, even if the round drew some.
  const papers = isPlot || !isInPoland(home) ? { apartmentNumber: '', landRegistryNumber: '' } : answers.papers
  const { street, lat, lng } = places[home.place].draft
  // The percentage is expected only for an agent, with a decimal point: "2,5" becomes 2.5. A "0"
  // stays 0 and only an empty text gives null, unlike the fees, which go through `orNull`.
  // "Parter" counts as floor 0.
  return {
    ...places[home.place].stored,
    ...(Object.fromEntries(amenities) as Partial<ListingRow>),
    ...{ title, transactionType, propertyType, street, lat, lng },
    description: answers.description,
    condition: isPlot ? 'READY' : condition,
    area: Number(answers.area),
    plotArea: isPlot ? Number(answers.area) : propertyType === 'HOUSE' ? Number(answers.plotArea) : null,
    rooms: isPlot ? null : Number(answers.rooms),
    floor: hasFloors ? Number(answers.floor.replace('Parter', '0')) : null,
    yearBuilt: isPlot ? null : Number(answers.yearBuilt),
    heating: (!isPlot && answers.heating) || null,
    isExactLocation: Number(answers.isExactLocation),
    price: Number(answers.price),
    priceCurrency: answers.priceCurrency,
    adminFee: orNull(answers.adminFee),
    deposit: transactionType === 'RENT' ? orNull(answers.deposit) : null,
    agentCommissionPercent: role === 'AGENT' && percent !== '' ? Number(percent.replace(',', '.')) : null,
    apartmentNumber: papers.apartmentNumber || null,
    landRegistryNumber: papers.landRegistryNumber || null,
  }
}

/** File names as they are uploaded. HEIC photos, which many devices can't show, are sent as JPEG. */
export function sentFiles(home: Home, title: string) {
  const { images, floorPlan } = filesOf(home, title)
  const nameOf = (uri: string) => uri.replace(/.*\//, '').replace(/HEIC$/, 'jpg')
  return { photos: images.map(nameOf), plan: floorPlan && nameOf(floorPlan) }
}
