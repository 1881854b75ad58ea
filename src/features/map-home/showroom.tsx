import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { type MapOffer, toMapOffer } from '@/features/radar'

import { OfferCard, type OfferCardProps } from './cards/OfferCard'

const offer = (fields: object): MapOffer =>
  toMapOffer({ id: 36, lat: 52, lng: 21, propertyType: 'FLAT', district: 'Wola', area: 80, rooms: 4, ...fields })!

const amenities = { hasGarden: true, hasParking: true, hasBalcony: true, hasElevator: true, isFurnished: true }

const Card = (props: Partial<OfferCardProps>) => (
  <OfferCard
    offer={offer({})}
    index={0}
    price="1 305 000 zł"
    publishDate="Publikacja: 21.12.2026"
    scope={null}
    isFavorite={false}
    isVerified={false}
    width={334}
    onOpen={() => {}}
    onToggleFavorite={() => {}}
    {...props}
  />
)

export const searchShowroom: { title: string; render: () => ReactNode }[] = [
  {
    title: 'Listing cards',
    render: () => (
      <View style={styles.cards}>
        <Card offer={offer({ images: ['/uploads/living-1.png'], ...amenities })} isVerified />
        <Card
          offer={offer({ transactionType: 'RENT', district: 'Żabianka-Wejhera-Jelitkowo-Tysiąclecia', rooms: null })}
          price="Cena na zapytanie"
          isFavorite
        />
        <Card scope="MINE" />
        <Card scope="FAVORITES" isFavorite />
      </View>
    ),
  },
]

const styles = StyleSheet.create({ cards: { gap: 16 } })
