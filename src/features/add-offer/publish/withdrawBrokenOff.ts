import { request } from '@/core/api'
import { currentSession } from '@/core/query'
import { archiveOwnOfferViaMobileAdmin, forgetCreatedOffers } from '@/data/listing'
import { isListingClosed, type Offer, offerPhotos, parseOfferList, readListing } from '@/domain/listing'
import { windows } from '@/platform/windows'

import { endPublication, getPublications, type Publication, PUBLICATION } from './publications'

/**
 * Takes what the user has begun to publish and what broke off from the market, and gives the titles. Whatever is still
 * being sent stays, here and in other windows, as does a listing that has all its photos after all.
 */
export const withdrawBrokenOff = async (): Promise<string[]> =>
  (await windows.runAlone(PUBLICATION, withdrawRests)) ?? []

async function withdrawRests(): Promise<string[]> {
  const session = currentSession()
  if (!session) return []
  const { userId, token } = session
  const own = Object.entries(await getPublications()).filter(([, publication]) => publication.userId === userId)
  const withdrawn: string[] = []
  if (own.length > 0) {
    const path = `/api/mobile/v1/offers?includeAll=true&userId=${userId}`
    const answer = await request(path, { token, read: parseOfferList })
    if (!answer.ok) return []
    for (const [key, publication] of own) {
      const rest = findRest(publication, answer.value)
      const isOpen = rest === null ? mayStillCome(publication) : !(await archiveOwnOfferViaMobileAdmin(token, rest))
      if (isOpen) continue
      if (rest !== null) withdrawn.push(publication.title)
      await endPublication(key)
    }
  }
  // Without a note another window has done it.
  if (withdrawn.length > 0 || own.length === 0) forgetCreatedOffers()
  return withdrawn
}

/** The id of what is left of it. A listing that was published as a whole has at least one photo. */
function findRest(publication: Publication, offers: readonly Offer[]): number | null {
  const { offerId, title, amount, photoCount, hasFailed } = publication
  for (const offer of offers) {
    const listing = readListing(offer)
    if (!listing || isListingClosed(listing)) continue
    const count = offerPhotos(offer).length
    const isNameless = count === 0 && listing.title === title.trim() && listing.price.amount === amount
    const isRest = offerId === null ? isNameless : listing.id === offerId && (hasFailed || count < photoCount)
    if (isRest) return listing.id
  }
  return null
}

const HOUR = 3_600_000

/** The service was slow when the answer was given up. */
const mayStillCome = ({ offerId, startedAt }: Publication) => offerId === null && Date.now() - startedAt < HOUR
