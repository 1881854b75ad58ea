import { StyleSheet, View } from 'react-native'

import { navigate, type RootScreenProps } from '@/core/navigation'
import { firstFilled, readId } from '@/core/read'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'
import { useListing } from '@/data/listing'
import { isListingClosed } from '@/domain/listing'
import { ClosedOfferOverlay } from '@/listing-ui/page'
import { inertIf } from '@/ui'

import { GuestGate } from './gates/GuestGate'
import { useClosing } from './load/useClosing'
import { useViewCount } from './load/useViewCount'
import { WaitingPage } from './load/WaitingPage'
import { OfferContent } from './OfferContent'

/** Limits how long an open page shows an old price, or a home that is already sold. */
const POLL_MS = 30_000

type OfferDetailProps = RootScreenProps<'OfferDetail'>

export function OfferDetailScreen({ route, navigation }: OfferDetailProps) {
  const { id, offerId, offer } = route.params
  const listingId = readId(firstFilled(id, offerId, offer?.id))
  // An open page may get the id of another listing. The `key` then drops all state of the first one.
  return <ListingPage key={listingId} id={listingId} goBack={navigation.goBack} />
}

function ListingPage({ id, goBack }: { id: number | null; goBack: () => void }) {
  const answer = useListing(id, { refetchInterval: POLL_MS })
  const { listing } = answer
  const userId = useAuthStore(state => state.user?.id ?? 0)
  const isOwner = listing?.ownerIds.includes(userId) ?? false
  const closing = useClosing(answer)
  // Administrators may restore the listing, so they need to see it.
  const isAdmin = useAuthStore(({ user }) => isAdministrator(user))
  const gone = isAdmin && answer.details ? null : closing
  // Lists only tell that a listing has ended. Until the reason is loaded, it mustn't look like an open one.
  const isEnding = listing !== null && !answer.details && isListingClosed(listing)
  useViewCount(id, { isOwner, isClosed: closing !== null || isEnding })
  return (
    <View style={styles.page}>
      <View style={styles.page} {...inertIf(gone !== null)}>
        {listing && !isEnding ? (
          <OfferContent answer={{ ...answer, listing }} isOwner={isOwner} closing={closing} />
        ) : (
          <WaitingPage answer={answer} onBack={goBack} />
        )}
      </View>
      {gone && (
        <ClosedOfferOverlay
          visible
          {...gone}
          isOwner={isOwner}
          onGoBack={goBack}
          onBrowseSimilar={isOwner ? undefined : () => navigate('MainTabs', { screen: 'Radar' })}
        />
      )}
      <GuestGate />
    </View>
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
