import { API_URL } from '@/core/serviceOrigin'
import { asRecord, firstFilled, isRecord, type JsonRecord, readId, readText } from '@/core/read'
import { parseJson } from '@/core/values'

/**
 * A listing as the service sends it. One fact can stand under several names there, so screens don't pick a field:
 * they ask the rules of this folder.
 */
export type Offer = JsonRecord

/** The listings of an answer, however they are wrapped; null when it holds no list. */
export function parseOfferList(body: unknown): Offer[] | null {
  const { offers, data, items } = asRecord(body)
  const list = [body, offers, data, items].find(Array.isArray)
  return list?.filter(isRecord) ?? null
}

const OWNER_FIELDS = ['userId', 'ownerId', 'sellerId', 'authorId', 'createdById']
const OWNER_RECORDS = ['user', 'owner', 'seller', 'createdBy']

/** Every user that the listing names as its owner, the likeliest first. */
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

/** The addresses of the photos, the cover first. Of a list with stray entries the others stay. */
export const offerPhotos = (offer: Offer, { onlyTexts = false } = {}): string[] =>
  photoEntries(offer)
    .filter(entry => !onlyTexts || typeof entry === 'string')
    .map(photoAddress)
    .filter(address => address !== '')

/**
 * The addresses as the service stores them, also from a list with commas; null for what can't be read, which may still
 * hold photos.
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

/** For records that come without a list of photos. */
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
