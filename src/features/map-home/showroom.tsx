import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { type MapListing, readListing } from '@/domain/listing'

import { OfferCard, type OfferCardProps } from './cards/OfferCard'

const sample = {
  id: 36,
  lat: 52,
  lng: 21,
  price: 1_305_000,
  propertyType: 'FLAT',
  district: 'Wola',
  area: 80,
  rooms: 4,
}
const listing = (fields: object) => readListing({ ...sample, ...fields }) as MapListing

const amenities = { hasGarden: true, hasParking: true, hasBalcony: true, hasElevator: true, isFurnished: true }

const Card = (props: Partial<OfferCardProps>) => (
  <OfferCard listing={listing({})} scope={null} isVerified={false} width={334} onOpen={() => {}} {...props} />
)

export const searchShowroom: { title: string; render: () => ReactNode }[] = [
  {
    title: 'Listing cards',
    render: () => (
      <View style={styles.cards}>
        <Card listing={listing({ images: ['/uploads/living-1.png'], ...amenities })} isVerified />
        <Card
          listing={listing({
            transactionType: 'RENT',
            district: 'Żabianka-Wejhera-Jelitkowo-Tysiąclecia',
            rooms: null,
            price: null,
          })}
        />
        <Card scope="MINE" />
        <Card scope="FAVORITES" />
      </View>
    ),
  },
]

const styles = StyleSheet.create({ cards: { gap: 16 } })
