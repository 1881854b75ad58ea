import { asRecord, isRecord, type JsonRecord, readEach, readId, readText } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

type PropertyKind = 'apartment' | 'house'
type TransactionKind = 'sale' | 'rent'
export type FeedFilter = { propertyKind: PropertyKind; transactionKind: TransactionKind }

/** A listing from the outside panel, identified by the URL of its page. */
export type FeedListing = {
  portalUrl: string
  /** The panel's own id, handed back as it came. */
  keiId: unknown
  address: string
  /** Date, transaction and source, as the panel writes them. */
  facts: readonly string[]
  price: string
  area: string
  isImported: boolean
  /** Id of the imported listing. */
  offerId: number | null
}

type FeedPage = {
  filter: FeedFilter
  listings: readonly FeedListing[]
  message: string
  page: number
  hasNext: boolean
}

function readListing(json: unknown): FeedListing | null {
  if (!isRecord(json)) return null
  const portalUrl = readText(json.portalUrl)
  if (!portalUrl) return null
  return {
    portalUrl,
    keiId: json.keiId,
    address: readText(json.address),
    facts: [json.date, json.transactionLabel, json.sourceLabel].map(readText).filter(Boolean),
    price: readText(json.price),
    area: readText(json.area),
    isImported: json.alreadyImported === true,
    offerId: readId(json.existingOfferId),
  }
}

export function readFeedPage(json: unknown, filter: FeedFilter): FeedPage | null {
  if (!isRecord(json)) return null
  return {
    filter,
    listings: readEach(json.listings, readListing) ?? [],
    message: readText(json.message),
    page: readId(json.page) ?? 1,
    hasNext: json.hasNextPage === true,
  }
}

/** Facts about a listing's photos. The last one is often the floor plan. */
export type Peek = { hasPhoto: boolean; photos: number; endsWithPlan: boolean }

export function readPeek(json: unknown): Peek | null {
  if (!isRecord(json)) return null
  return {
    hasPhoto: readText(json.lastImageUrl) !== '',
    photos: readNumberOrZero(json.imageCount),
    endsWithPlan: json.suggestedFloorPlan === true,
  }
}

export type Imported = { offerId: number | null; publicUrl: string; editUrl: string }

export const readImported = (json: JsonRecord): Imported => ({
  offerId: readId(json.offerId),
  publicUrl: readText(json.publicUrl),
  editUrl: readText(json.editUrl),
})

/** Why a listing was skipped. */
export function readReason(json: JsonRecord): string {
  const offerId = readId(json.existingOfferId)
  return readText(json.reason) + (offerId ? ` (oferta #${offerId})` : '')
}

/** A listing's texts before and after the rewrite. */
export type Rewrite = {
  isWorking: boolean
  isByAi: boolean
  skipReason: string
  title: { before: string; after: string }
  description: { before: string; after: string }
}

export function readRewrite(json: unknown): Rewrite {
  const rewrite = asRecord(json)
  return {
    isWorking: rewrite.working === true,
    isByAi: rewrite.rewrittenByAi === true,
    skipReason: readText(rewrite.skipReason),
    title: { before: readText(rewrite.titleBefore), after: readText(rewrite.titleAfter) },
    description: { before: readText(rewrite.descriptionBefore), after: readText(rewrite.descriptionAfter) },
  }
}
