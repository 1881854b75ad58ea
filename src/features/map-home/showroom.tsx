import Heart from 'lucide-react-native/icons/heart'
import Radio from 'lucide-react-native/icons/radio'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { type MapListing, readListing } from '@/domain/listing'
import { makeSpot } from '@/domain/places'
import { Icon } from '@/ui'

import { CalibrationLens } from './areaPicker/CalibrationLens'
import { OfferCard, type OfferCardProps } from './cards/OfferCard'
import { GalleryTile } from './gallery/GalleryTile'
import { GlassPill } from './topBar/GlassPill'
import { favoritesWave, heartbeat, radarWaves } from './topBar/motions'
import { Waves } from './topBar/Waves'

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
  <OfferCard listing={listing({})} scope={null} isVerified={false} width={334} isChosen onOpen={() => {}} {...props} />
)

const Tile = (props: { listing: MapListing }) => (
  <GalleryTile width={170} here={makeSpot(52.2, 21)} onOpen={() => {}} {...props} />
)
const abroad = { lat: 52.5, lng: 13.4, localityCountry: 'Niemcy', localityCountryCode: 'DE' }
const discount = { isDiscounted: true, priceDiscountPercent: 7, listPricePln: 1_400_000 }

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
  {
    title: 'Gallery tiles',
    render: () => (
      <View style={styles.tiles}>
        <Tile listing={listing({ images: ['/uploads/living-1.png'], isLegalSafeVerified: true })} />
        <Tile listing={listing({ ...abroad, ...discount, transactionType: 'RENT', title: 'Flat with a view' })} />
      </View>
    ),
  },
  {
    title: 'Pills over the map',
    render: () => (
      <View style={styles.pills}>
        <View>
          <Waves waves={radarWaves} color="#10B981" />
          <GlassPill
            title="Vidi Vazev"
            status="Status: LIVE"
            detail="Warszawa · obszar 2,8 km"
            color="#10B981"
            ink="accent"
            icon={<Icon icon={Radio} color="accent" />}
            onPress={() => {}}
          />
        </View>
        <View>
          <Waves waves={[favoritesWave]} color="#F777B2" />
          <GlassPill
            title="Brontavi™ Dever"
            status="Status: LOVE LIVE"
            color="#F777B2"
            ink="#F777B2"
            icon={
              <Animated.View style={heartbeat}>
                <Icon icon={Heart} color="#F777B2" isFilled />
              </Animated.View>
            }
            onPress={() => {}}
          />
        </View>
      </View>
    ),
  },
  {
    title: 'Lens of the area picker',
    render: () => (
      <View style={styles.tiles}>
        <CalibrationLens isMoving diameter={150} />
        <CalibrationLens isMoving={false} diameter={150} />
      </View>
    ),
  },
]

const styles = StyleSheet.create({
  cards: { gap: 16 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  pills: { gap: 60, paddingVertical: 40 },
})
