import { currentSession, type UserSession } from '@/core/query'
import { archiveOfferAfterSaleClosed, archiveOwnOfferViaMobileAdmin, findListing } from '@/data/listing'
import { isListingClosed, readListing } from '@/domain/listing'
import { storage } from '@/platform/storage'

const keyOf = (dealId: number) => `@brontavi_dealroom_archived_v1:${dealId}`

/** Deals whose listing is being archived: both the dialog that closes a sale and the chat behind it start this. */
const underWay = new Set<number>()

async function once(dealId: number, archive: (token: string) => Promise<boolean>, session = currentSession()) {
  if (!session || underWay.has(dealId)) return
  underWay.add(dealId)
  try {
    if ((await storage.get(keyOf(dealId))) === null && (await archive(session.token))) {
      await storage.set(keyOf(dealId), '1')
    }
  } finally {
    underWay.delete(dealId)
  }
}

/** Archives a listing right after the owner's final decision. Shows an alert if that fails. */
export const archiveJustSold = (dealId: number, offerId: number, owner: UserSession | null) =>
  once(dealId, token => archiveOfferAfterSaleClosed(token, offerId), owner)

type SoldListing = { dealId: number; offerId: number; /** When the sale was closed, in milliseconds. */ soldAt: number }

/** Archives the listing of a sale that was closed elsewhere, unless its owner has published it again since. */
export const archiveSoldListing = ({ dealId, offerId, soldAt }: SoldListing) =>
  once(dealId, async token => {
    const found = await findListing(offerId)
    if (!found.ok && found.kind !== 'unknownPath') return false
    const listing = found.ok ? readListing(found.value) : null
    const isSettled = !listing || isListingClosed(listing) || listing.publishedAt > soldAt
    return isSettled || archiveOwnOfferViaMobileAdmin(token, offerId)
  })
