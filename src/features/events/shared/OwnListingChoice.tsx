import { useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { isOnMarket, useOwnListings } from '@/data/catalogue'
import { ListingRow } from '@/listing-ui'
import { type AnyColor, SignInButton, Text, WaitingPanel } from '@/ui'

import { formatPlace } from './formatters'

/** The user's choice of a listing for an event. The default is the newest one on the market. */
export function useOwnListingChoice() {
  const { data, error, refetch } = useOwnListings()
  const listings = useMemo(() => data?.filter(isOnMarket), [data])
  const [chosenId, choose] = useState<number | null>(null)
  const first = listings?.[0]
  if (chosenId === null && first) choose(first.id)
  return {
    /** Undefined while loading. */
    listings,
    /** Null if the user has no listing, or if the chosen one has left the market. */
    chosen: listings?.find(({ id }) => id === chosenId) ?? null,
    choose,
    failure: error,
    reload: refetch,
  }
}

export type OwnListingChoiceProps = {
  choice: ReturnType<typeof useOwnListingChoice>
  /** Label of the choice for screen readers. */
  label: string
  /** Shown if the user has no listing on the market. */
  empty: string
  color: AnyColor
}

export function OwnListingChoice({ choice, label, empty, color }: OwnListingChoiceProps) {
  const { listings, chosen, choose, failure, reload } = choice
  const isGuest = useAuthStore(state => state.user === null)
  if (isGuest || listings?.length === 0) {
    return (
      <View style={styles.nothing}>
        <Text color="textMuted">{empty}</Text>
        {isGuest && <SignInButton />}
      </View>
    )
  }
  if (!listings) return <WaitingPanel failure={failure && failureText(failure)} onRetry={reload} />
  return (
    <View role="radiogroup" aria-label={label} style={styles.rows}>
      {listings.map(listing => (
        <ListingRow
          key={listing.id}
          id={listing.id}
          title={listing.title}
          photo={listing.cover}
          place={formatPlace(listing)}
          color={color}
          isChosen={listing.id === chosen?.id}
          onPress={choose}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({ nothing: { alignItems: 'flex-start', gap: 10 }, rows: { gap: 8 } })
