import { asRecord, firstFilled, isRecord, type JsonRecord, readId, readText } from '@/core/read'
import { API_URL } from '@/core/serviceOrigin'
import { parseJson } from '@/core/values'

/**
 * A listing's JSON from the service. The same field may have several names there, so screens use the functions in this
 * folder instead.
 */
export type Offer = JsonRecord

/** The listings in a response, however they are wrapped; null if it has no list. */
export function parseOfferList(body: unknown): Offer[] | null {
  const { offers, data, items } = asRecord(body)
  const list = [body, offers, data, items].find(Array.isArray)
  return list?.filter(isRecord) ?? null
}

const OWNER_FIELDS = ['userId', 'ownerId', 'sellerId', 'authorId', 'createdById']
const OWNER_RECORDS = ['user', 'owner', 'seller', 'createdBy']

/** All users that the listing names as its owner, the most likely first. */
export function offerOwnerIds(offer: Offer): number[] {
  const ids: number[] = []
  const add = (value: unknown) => {
    const id = value == null ? null : readId(value)
    if (id !== null && !ids.includes(id)) ids.push(id)
  }
  for (const name of OWNER_FIELDS) add(offer[name])
  for (const name of OWNER_RECORDS) if (offer[name]) add(asRecord(offer[name]).id)
  add(offer.listingOwnerId)
  return ids
}

export const offerTitle = (offer: Offer) => readText(firstFilled(offer.title, offer.name))

const PHONE_NAMES = [
  'phone',
  'contactPhone',
  'ownerPhone',
  'mobilePhone',
  'mobile',
  'tel',
  'listingPhone',
  'sellerPhone',
  'publicPhone',
  'publisherPhone',
  'agentPhone',
]

export function offerContactPhone(offer: Offer): string {
  const user = asRecord(offer.user)
  const direct = PHONE_NAMES.map(name => offer[name])
  return readText(firstFilled(...direct, asRecord(offer.contact).phone, user.phone, user.phoneNumber))
}

export function offerContactEmail(offer: Offer): string {
  const { email, contactEmail, ownerEmail, publisherEmail } = offer
  const people = [asRecord(offer.contact).email, asRecord(offer.user).email]
  const address = readText(firstFilled(email, contactEmail, ownerEmail, ...people, publisherEmail))
  return address.includes('@') ? address : ''
}

export function offerViews(offer: Offer): number {
  const views = Number(firstFilled(offer.views, offer.viewCount, offer.viewsCount, asRecord(offer.stats).views))
  return Number.isFinite(views) && views > 0 ? Math.round(views) : 0
}

const photoEntries = ({ images }: Offer): readonly unknown[] => {
  const list = typeof images === 'string' ? parseJson(images) : images
  return Array.isArray(list) ? list : []
}

/** URLs of the photos, the cover first. Invalid entries are skipped. */
export const offerPhotos = (offer: Offer, { onlyTexts = false } = {}): string[] =>
  photoEntries(offer)
    .filter(entry => !onlyTexts || typeof entry === 'string')
    .map(photoAddress)
    .filter(address => address !== '')

/**
 * URLs as the service stores them, also from a comma-separated text. Null for an unreadable value, because it may still
 * contain photos.
 */
export function readPhotoList(images: unknown): string[] | null {
  const list = listedPhotos(images)
  if (!Array.isArray(list)) return null
  const addresses = list.map(storedAddress).filter(address => address !== '')
  return addresses.length > 0 || list.length === 0 ? addresses : null
}

function listedPhotos(images: unknown): unknown {
  if (typeof images !== 'string') return images ?? []
  const text = images.trim()
  if (!text) return []
  return /^[[{"]/.test(text) ? parseJson(text) : text.split(',')
}

/** For records without a list of photos. */
// prettier-ignore
const COVER_NAMES = [
  'mainImage', 'mainPhoto', 'imageUrl', 'image', 'thumbnail', 'thumbnailUrl', 'coverUrl', 'coverImage',
  'photoUrl', 'previewUrl', 'heroImage', 'photo', 'cover', 'featuredImage',
]

export function offerCover(offer: Offer): string | null {
  for (const entry of photoEntries(offer)) {
    const address = photoAddress(entry)
    if (address) return address
  }
  const name = COVER_NAMES.find(name => offer[name] && photoAddress(offer[name]))
  return name === undefined ? null : photoAddress(offer[name])
}

const storedAddress = (entry: unknown) =>
  readText(isRecord(entry) ? firstFilled(entry.url, entry.uri, entry.src, entry.path) : entry)

function photoAddress(entry: unknown) {
  const address = storedAddress(entry)
  return /^\/?uploads\//.test(address) ? `${API_URL}/${address.replace(/^\//, '')}` : address
}
