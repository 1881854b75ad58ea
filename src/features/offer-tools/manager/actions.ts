import { type Failure, failureText, mayHaveSucceeded } from '@/core/api'
import { type IsCurrent } from '@/core/hooks'
import { formatDays, t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { useAuthStore } from '@/core/session'
import {
  activateOfferPublication,
  describeLostBookings,
  fetchOwnListingRecord,
  persistMobileOfferUpdate,
} from '@/data/listing'
import { type ListingStatusGroup, listingStatusGroup, type OwnListing, PUBLICATION_DAYS } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { confirm, showDialog } from '@/ui'

const alerts = 'profile.myOffers.alerts'

const titleOf = ({ title }: OwnListing) => title || t('profile.myOffers.defaultOfferTitle')

function showFailure(failure: Failure, title: string, refused: string): false {
  haptic('error')
  void showDialog({ title, text: failureText(failure, refused) })
  return false
}

/** The listing's current group, if a request without a response may have changed it; else null. */
async function findGroupAfter(failure: Failure, { id }: OwnListing, token: string): Promise<ListingStatusGroup | null> {
  if (!mayHaveSucceeded(failure)) return null
  const found = await fetchOwnListingRecord(id, { token })
  return found.ok ? listingStatusGroup(found.value.status) : null
}

/** Asks for confirmation, and names the bookings of other users that would be lost. */
export async function askToWithdraw({ id }: OwnListing, isCurrent: IsCurrent): Promise<boolean> {
  const losses = await describeLostBookings(id)
  if (!isCurrent()) return false
  return confirm({
    title: t(`${alerts}.endListingTitle`),
    text: losses || undefined,
    yes: t(`${alerts}.withdrawAction`),
    isDestructive: true,
  })
}

/** Takes the listing off the market. False when it is still there. */
export async function withdrawListing(listing: OwnListing): Promise<boolean> {
  const session = currentSession()
  if (!session) return false
  const { userId, token } = session
  const archivedAt = new Date().toISOString()
  const payload = { id: listing.id, userId, status: 'ARCHIVED', newStatus: 'ARCHIVED', archivedAt }
  const answer = await persistMobileOfferUpdate({ token, payload })
  if (!answer.ok && (await findGroupAfter(answer, listing, token)) !== 'ARCHIVED') {
    const refused = t(`${alerts}.withdrawRejected`, { status: answer.status })
    return showFailure(answer, t(`${alerts}.withdrawFailedTitle`), refused)
  }
  haptic('success')
  void showDialog({
    title: t(`${alerts}.withdrawnTitle`),
    text: t(`${alerts}.withdrawnBody`, { title: titleOf(listing) }),
  })
  return true
}

/** Returns the listing's new group, or null if nothing has changed. `ask` waits for the answer to a question. */
export async function republishListing(
  listing: OwnListing,
  ask: (question: Promise<boolean>) => Promise<boolean>,
): Promise<ListingStatusGroup | null> {
  const session = currentSession()
  if (!session) return null
  const { token } = session
  let answer = await activateOfferPublication(token, listing.id)
  if (!answer.ok && answer.code === 'SOLD') {
    if (!(await ask(askAboutSale(listing)))) return null
    answer = await activateOfferPublication(token, listing.id, { saleFellThrough: true })
  }
  let group: ListingStatusGroup | null = answer.ok ? 'ACTIVE' : 'PENDING'
  if (!answer.ok && answer.code !== 'IN_REVIEW') {
    group = await findGroupAfter(answer, listing, token)
    if (group === null || group === 'ARCHIVED') {
      const refused = t(`${alerts}.activationRejected`, { status: answer.status })
      showFailure(answer, t(`${alerts}.publishFailedTitle`), refused)
      return null
    }
  }
  haptic('success')
  void useAuthStore.getState().refreshUser()
  const news = group === 'PENDING' ? 'inReview' : 'onMarket'
  void showDialog({
    title: t(`${alerts}.${news}Title`),
    text: t(`${alerts}.${news}Body`, { title: titleOf(listing), days: formatDays(PUBLICATION_DAYS) }),
  })
  return group
}

/** Asks whether the sale has fallen through. */
const askAboutSale = (listing: OwnListing): Promise<boolean> =>
  confirm({
    title: t(`${alerts}.${listing.transactionType === 'RENT' ? 'letTitle' : 'soldTitle'}`),
    text: t(`${alerts}.soldBody`, { title: titleOf(listing) }),
    yes: t(`${alerts}.soldAction`),
    isDestructive: true,
  })
