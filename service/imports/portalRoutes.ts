import { type Amenity } from '@/domain/listing/amenities'

import { limitActions } from '../accounts/rateLimits'
import { type UserRow, requireVerified } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { inEveryLanguage } from '../lib/i18n/say'
import { type Call, type Routes } from '../lib/routes'
import { arrayOf, isRecord, nullable, oneOf, read, text, withDefault } from '../lib/validation'
import { CITIES } from '../listings/places'
import { findListings } from '../listings/store'
import { createListing } from '../listings/writing/create'
import { updateListing } from '../listings/writing/update'
import { toHtml } from '../pages/html'
import { SeededRandom } from '../seed/generators/seededRandom'
import { type OutsideListing, type Source, inventListing, rememberSource } from './outsideListing'

const FEATURES = {
  hasBalcony: 'balkon',
  hasParking: 'miejsce postojowe',
  hasElevator: 'winda',
  hasStorage: 'komórka lokatorska',
  hasGarden: 'ogród',
  isTwoLevel: 'dwa poziomy',
  isFurnished: 'umeblowanie',
  petsAllowed: 'zwierzęta akceptowane',
  airConditioning: 'klimatyzacja',
} as const satisfies Record<Amenity, string>
const featureFlags = Object.keys(FEATURES) as Amenity[]

const CREATED = 'Oferta utworzona. Czeka na sprawdzenie przez moderatora.'

export const portalRoutes: Routes = (route, service) => {
  const { db, clock, settings } = service

  /** Generates the listing for a link. The same link always gives the same listing. */
  function openLink(link: string, origin: string) {
    const url = URL.canParse(link) ? new URL(link) : null
    const hosts = [...settings.portalHosts, new URL(origin).hostname]
    if (!url || !/^https?:$/.test(url.protocol) || !hosts.some(host => `.${url.hostname}`.endsWith(`.${host}`)))
      throw httpErrors.invalid('Ten link nie prowadzi do ogłoszenia na obsługiwanym portalu.')
    const ending = /(?:brak-pinezki|obszar|wygasla)(?=\/?$)/.exec(url.pathname)?.[0]
    if (ending === 'wygasla') throw httpErrors.invalid('To ogłoszenie już wygasło i nie da się go odczytać.')
    const dice = new SeededRandom(url.href)
    const source = {
      name: url.hostname.replace(/^www\./, ''),
      url: url.href,
      externalId: String(dice.whole(10_000_000, 99_999_999)),
    }
    const propertyType = dice.pick(['FLAT', 'FLAT', 'FLAT', 'HOUSE', 'PLOT', 'PREMISES'] as const)
    const isRent = propertyType !== 'PLOT' && dice.chance(0.3)
    const outside = inventListing(dice, dice.pick(CITIES).name, propertyType, isRent)
    return { source, outside, hasPin: ending !== 'brak-pinezki', isRough: ending === 'obszar' }
  }

  const analyse = ({ body, origin, say }: Pick<Call<string, unknown>, 'body' | 'origin' | 'say'>) => {
    const { source, outside, hasPin, isRough } = openLink(read(body, { url: text({ max: 2000 }) }).url, origin)
    return {
      draft: {
        ...toDraft(source, outside, origin),
        features: featureFlags.filter(flag => outside[flag]).map(flag => say(FEATURES[flag])),
        ...(!hasPin && { lat: null, lng: null }),
        locationWarnings: isRough ? [say('Lokalizacja przybliżona')] : [],
      },
      presentation: { title: outside.title, descriptionHtml: toHtml(outside.description) },
    }
  }
  route('user', 'POST /api/mobile/v1/pro/otodom-import', analyse)
  route('admin', 'POST /api/mobile/v1/admin/otodom-import', analyse)

  route(
    'user',
    'POST /api/mobile/v1/pro/otodom-import/create',
    ({ user, body, origin, say }) => {
      requireVerified(user, { email: true })
      limitActions(db, user.id, clock.now())
      if (body.rightsConfirmed !== true)
        throw httpErrors.invalid('Potwierdź, że masz prawo wykorzystać treść tego ogłoszenia.')
      const { sourceUrl, imageUrls, ...draft } = readDraft(body.draft)
      const { source, outside } = openLink(sourceUrl, origin)
      // A retry after a lost response, or a corrected draft.
      const waiting = waitingFrom(db, user, source)
      const { id } = waiting
        ? updateListing(service, waiting, draft)
        : createListing(service, user, draft, { publish: false })
      const images = outside.images.filter(image => imageUrls.some(url => url.endsWith(image)))
      db.update('listings', id, { images: JSON.stringify(images) })
      if (!waiting) rememberSource(db, id, source, outside, clock.now())
      return { offerId: id, message: say(CREATED) }
    },
    { status: 201 },
  )
}

/** The user's earlier import of the same page that still waits for review. */
const waitingFrom = (db: Db, user: UserRow, { url }: Source) =>
  findListings(
    db,
    `listings.userId = ? AND state = 'WAITING'
       AND EXISTS (SELECT 1 FROM privateNotes WHERE listingId = listings.id AND importExternalUrl = ?)`,
    user.id,
    url,
  )[0]

function toDraft(source: Source, outside: OutsideListing, origin: string) {
  const { price, area, adminFee, rooms, floor, propertyType, title, city, district, lat, lng, images } = outside
  return {
    price,
    area,
    adminFee,
    rooms,
    floor,
    propertyType,
    title,
    city,
    district,
    lat,
    lng,
    source: source.name,
    sourceUrl: source.url,
    externalId: source.externalId,
    transactionType: outside.transactionType === 'RENT' ? 'RENT' : 'SALE',
    descriptionText: outside.description,
    imageCount: images.length,
    imageUrls: images.map(image => origin + image),
  }
}

/** Converts the edited draft to the body of a new listing. */
function readDraft(sent: unknown) {
  const draft = read(sent, {
    sourceUrl: text({ max: 2000 }),
    imageUrls: withDefault(arrayOf(text({ max: 2000 })), []),
    transactionType: oneOf(['SALE', 'RENT']),
    city: nullable(text({ max: 120 })),
    district: nullable(text({ max: 120 })),
    locationWarnings: withDefault(arrayOf(text()), []),
    features: withDefault(arrayOf(text()), []),
  })
  const { area, descriptionText, ...facts } = isRecord(sent) ? sent : {}
  return {
    ...facts,
    sourceUrl: draft.sourceUrl,
    imageUrls: draft.imageUrls,
    transactionType: draft.transactionType === 'SALE' ? 'SELL' : 'RENT',
    area: area ?? 0,
    description: descriptionText,
    city: draft.city ?? draft.district,
    district: (draft.city && draft.district) ?? 'Inny obszar',
    isExactLocation: draft.locationWarnings.length === 0,
    ...Object.fromEntries(
      featureFlags.map(flag => [flag, inEveryLanguage(FEATURES[flag]).some(name => draft.features.includes(name))]),
    ),
  }
}
