import { type Failure, failureText } from '@/core/api'
import { t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { activateOfferPublication, persistMobileOfferUpdate } from '@/data/listing'
import { type OwnListing } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

const alerts = 'profile.myOffers.alerts'

const titleOf = ({ title }: OwnListing) => title || t('profile.myOffers.defaultOfferTitle')

function tellFailure(failure: Failure, title: string, refused: string): false {
  haptic('error')
  void showDialog({ title, text: failureText(failure, refused) })
  return false
}

export async function askToWithdraw(): Promise<boolean> {
  const answer = await showDialog({
    title: t(`${alerts}.endListingTitle`),
    buttons: [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t(`${alerts}.withdrawAction`), style: 'destructive' },
    ],
  })
  return answer?.style === 'destructive'
}

/** Takes the listing off the market. False when it is still there. */
export async function withdrawListing(listing: OwnListing): Promise<boolean> {
  const session = currentSession()
  if (!session) return false
  const { userId, token } = session
  const archivedAt = new Date().toISOString()
  const payload = { id: listing.id, userId, status: 'ARCHIVED', newStatus: 'ARCHIVED', archivedAt }
  const answer = await persistMobileOfferUpdate({ token, payload })
  if (!answer.ok) {
    const refused = t(`${alerts}.withdrawRejected`, { status: answer.status })
    return tellFailure(answer, t(`${alerts}.withdrawFailedTitle`), refused)
  }
  haptic('success')
  void showDialog({
    title: t(`${alerts}.withdrawnTitle`),
    text: t(`${alerts}.withdrawnBody`, { title: titleOf(listing) }),
  })
  return true
}

/** Puts an ended listing on the market for 30 days. False when it isn't there. */
export async function republishListing(listing: OwnListing): Promise<boolean> {
  const session = currentSession()
  if (!session) return false
  const answer = await activateOfferPublication(session.token, listing.id)
  if (!answer.ok) {
    const refused = t(`${alerts}.activationRejected`, { status: answer.status })
    return tellFailure(answer, t(`${alerts}.publishFailedTitle`), refused)
  }
  haptic('success')
  void useAuthStore.getState().refreshUser()
  void showDialog({
    title: t(`${alerts}.onMarketTitle`),
    text: t(`${alerts}.onMarketBody`, { title: titleOf(listing) }),
  })
  return true
}
