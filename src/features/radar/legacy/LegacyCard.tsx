import { memo } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type Amenity, hasAmenity, type MapListing } from '@/domain/listing'
import { plnPriceOf } from '@/domain/money'
import { formatNumber } from '@/domain/polishNumber'
import { amenityIcons, HeartSwitch, listingHeadline, transactionLook } from '@/listing-ui'
import { colorOf, GlassSurface, Icon, Photo, Pill, Text, Touchable, useTheme } from '@/ui'

import { dealColor } from '../controls/dealColor'

type LegacyCardProps = { listing: MapListing; width: number; onOpen: (id: number) => void }

const amenities: readonly Amenity[] = ['hasGarden', 'hasParking', 'hasBalcony', 'hasElevator']

export const LegacyCard = memo(function LegacyCard({ listing, width, onOpen }: LegacyCardProps) {
  const { t, locale } = useI18n()
  const { id, transactionType, propertyType, area, rooms } = listing
  const { rate } = useMoneyContext()
  const price = `${formatNumber(plnPriceOf(listing.price, rate), locale)} PLN`
  const headline = listingHeadline(listing, t)
  const isNarrow = width < 300
  return (
    <GlassSurface style={[styles.card, { width }]}>
      <Touchable label={`${price}, ${headline}`} onPress={() => onOpen(id)} style={styles.content}>
        <View>
          <Photo
            source={listing.cover}
            recyclingKey={String(id)}
            style={[styles.photo, isNarrow && styles.smallPhoto]}
          />
          <Pill
            isFilled
            color={colorOf(useTheme(), dealColor(transactionType))}
            title={t(transactionLook(transactionType).title)}
            style={styles.deal}
          />
        </View>
        <View style={styles.texts}>
          <Text variant={isNarrow ? 'strong' : 'price'} numberOfLines={1} style={styles.price}>
            {price}
          </Text>
          <Text variant="caption" numberOfLines={1}>
            {headline}
          </Text>
          <View style={styles.row}>
            <Pill title={`${area} m²`} />
            {propertyType !== 'PLOT' && <Pill title={`${rooms || '-'} ${t('radar.calibration.legacy.roomsShort')}`} />}
            {amenities.map(
              name =>
                hasAmenity(listing, name) && <Icon key={name} icon={amenityIcons[name]} size={14} color="#10b981" />,
            )}
          </View>
        </View>
      </Touchable>
      <HeartSwitch listingId={id} of={`${headline}, ${price}`} feedback="medium" style={styles.heart} />
    </GlassSurface>
  )
})

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, borderRadius: 24, ...({ scrollSnapAlign: 'center' } as ViewStyle) },
  content: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12 },
  photo: { width: 96, height: 96, borderRadius: 16 },
  smallPhoto: { width: 82, height: 82 },
  deal: { position: 'absolute', left: 6, bottom: 6 },
  texts: { flex: 1, gap: 6 },
  price: { paddingRight: 32 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  heart: { position: 'absolute', top: 2, right: 4, padding: 10 },
})
