import { LinearGradient } from 'expo-linear-gradient'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { countryNameInPolish } from '@/core/countryNames'
import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type MapListing } from '@/domain/listing'
import { kmBetween, type Spot } from '@/domain/places'
import { HeartSwitch, listingHeadline, listingSizes, TransactionBadge, transactionLook } from '@/listing-ui'
import { Icon, Photo, Text, type Theme, Touchable, useStyles } from '@/ui'

import { formatApproxKm } from './formatApproxKm'

type GalleryTileProps = {
  listing: MapListing
  width: number
  /** The user's position. Null if unknown. */
  here: Spot | null
  onOpen: (listing: MapListing) => void
}

export const GalleryTile = memo(function GalleryTile({ listing, width, here, onOpen }: GalleryTileProps) {
  const { t, locale } = useI18n()
  const styles = useStyles(createStyles)
  const { formatOffer } = useMoneyContext()
  const price = formatOffer(listing).primary
  const headline = listingHeadline(listing, t)
  const { area, rooms } = listingSizes(listing, t)
  const published = formatDate(listing.publishedAt || null, 'day', locale)
  const distance =
    here && t('radar.home.galleryDistanceBadge', { distance: formatApproxKm(kmBetween(here, listing.spot), locale) })
  const country = listing.countryIso === 'PL' ? '' : listing.countryName || countryNameInPolish(listing.countryIso)
  const title = listing.title || headline
  const transaction = t(transactionLook(listing.transactionType).title)
  return (
    <View style={[styles.tile, { width }]}>
      <Touchable
        label={[transaction, price, title, area, rooms, distance].filter(Boolean).join(', ')}
        onPress={() => onOpen(listing)}
        pressedScale={0.985}
      >
        <View style={{ height: width }}>
          <Photo source={listing.cover} recyclingKey={String(listing.id)} style={StyleSheet.absoluteFill} />
          <LinearGradient
            colors={['rgba(0,0,0,0.02)', 'transparent', 'rgba(0,0,0,0.82)']}
            locations={[0, 0.35, 1]}
            style={StyleSheet.absoluteFill}
          />
          <View style={styles.top}>
            <TransactionBadge type={listing.transactionType} />
            {country !== '' && <Mark text={country} />}
          </View>
          <View style={styles.bottom}>
            {listing.isLegallyVerified && (
              <View role="img" aria-label={t('radar.home.legallyVerified')} style={styles.seal}>
                <Icon icon={ShieldCheck} size={14} color="onAccent" strokeWidth={2.6} />
              </View>
            )}
            <View style={styles.row}>
              <Text variant="heading" color="#ffffff" numberOfLines={1} adjustsFontSizeToFit style={styles.price}>
                {price}
              </Text>
              {listing.discountPercent > 0 && <Mark text={`\u2212${listing.discountPercent}%`} color="#d92d20" />}
            </View>
            {distance && <Mark text={distance} />}
          </View>
        </View>
        <View style={styles.body}>
          <Text variant="label" numberOfLines={2}>
            {title}
          </Text>
          <Text variant="caption" numberOfLines={1}>
            {headline}
          </Text>
          <View style={styles.row}>
            {area && <Spec text={area} />}
            {rooms && <Spec text={rooms} />}
          </View>
          <Text variant="caption" numberOfLines={1} style={styles.footer}>
            {[`ID ${listing.id}`, published].filter(Boolean).join(' · ')}
          </Text>
        </View>
      </Touchable>
      <HeartSwitch listingId={listing.id} of={`${title}, ${price}`} size={18} color="#ffffff" style={styles.heart} />
    </View>
  )
})

/** A label on the photo. */
function Mark({ text, color = 'rgba(0,0,0,0.5)' }: { text: string; color?: string }) {
  const styles = useStyles(createStyles)
  return (
    <View style={[styles.mark, { backgroundColor: color }]}>
      <Text variant="badge" color="#ffffff" numberOfLines={1}>
        {text}
      </Text>
    </View>
  )
}

function Spec({ text }: { text: string }) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.spec}>
      <Text variant="badge" color="textMuted" numberOfLines={1}>
        {text}
      </Text>
    </View>
  )
}

const HEART = 34

const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    tile: { borderRadius: radius.huge, backgroundColor: colors.surface, boxShadow: shadow.card, overflow: 'hidden' },
    // Keeps the labels clear of the heart.
    top: { position: 'absolute', top: 8, left: 8, right: HEART + 14, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
    bottom: { position: 'absolute', left: 10, right: 10, bottom: 8, alignItems: 'flex-start', gap: 4 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    price: { flexShrink: 1 },
    seal: {
      width: 24,
      height: 24,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 12,
      backgroundColor: colors.accent,
    },
    mark: { flexShrink: 1, paddingVertical: 2, paddingHorizontal: 7, borderRadius: 8 },
    body: { padding: space.medium - 2, gap: 4 },
    spec: { paddingVertical: 3, paddingHorizontal: 7, borderRadius: 8, backgroundColor: colors.fill },
    footer: {
      marginTop: 2,
      paddingTop: 6,
      fontSize: 11,
      lineHeight: 14,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
    },
    heart: {
      position: 'absolute',
      top: 6,
      right: 6,
      width: HEART,
      height: HEART,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: HEART / 2,
      backgroundColor: 'rgba(0,0,0,0.38)',
    },
  })
