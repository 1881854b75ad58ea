import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { formatLocationLabel } from '@/domain/places'
import { AuctionOfferBanner, OpenHouseOfferBanner } from '@/features/events'
import { OwnerLegalVerificationCard } from '@/listing-ui/ownerVerification'
import { Skeleton, Text } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { Location } from './Location'
import { MetaRow } from './MetaRow'

/** The top of the sheet: badges, title and location; for the owner also the land register check. */
export function SheetHead({ isLoading }: { isLoading: boolean }) {
  const { listing, details, isOwner, title } = useOfferPage()
  // The owner's card may learn of the check before the listing is reloaded.
  const [wasVerified, setWasVerified] = useState(false)
  const isVerified = listing.isLegallyVerified || wasVerified
  const { city, district, countryName } = listing
  return (
    <View style={styles.head}>
      {details && <MetaRow details={details} isVerified={isVerified} />}
      {isLoading && <Skeleton style={styles.meta} />}
      <Text variant="title" style={styles.title}>
        {title}
      </Text>
      <Location line={details?.locationLine ?? formatLocationLabel(city, district, undefined, countryName)} />
      <AuctionOfferBanner offerId={listing.id} />
      <OpenHouseOfferBanner offerId={listing.id} />
      {details && isOwner && !isVerified && details.isInPoland && (
        <OwnerLegalVerificationCard
          offerId={listing.id}
          initialLandRegistryNumber={details.landRegistryNumber}
          initialApartmentNumber={details.apartmentNumber}
          onStatusChanged={({ status }) => setWasVerified(status === 'VERIFIED')}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  head: { gap: 12 },
  meta: { height: 22, width: 130 },
  title: { fontSize: 26, lineHeight: 32 },
})
