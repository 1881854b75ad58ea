import BedDouble from 'lucide-react-native/icons/bed-double'
import Scaling from 'lucide-react-native/icons/scaling'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { memo } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type Amenity, hasAmenity, type MapListing } from '@/domain/listing'
import {
  amenityIcons,
  HeartSwitch,
  listingHeadline,
  listingSizes,
  TransactionBadge,
  transactionLook,
} from '@/listing-ui'
import { Icon, type IconGlyph, Photo, Text, type Theme, Touchable, useIsLandscape, useStyles, useTheme } from '@/ui'

import { type FavoritesScope } from '../scopes'
import { cardLook } from './cardLook'
import { rowTabIndex } from './useRowKeys'

export type OfferCardProps = {
  listing: MapListing
  /** Tints the card in the favorites view. */
  scope: FavoritesScope | null
  isVerified: boolean
  width: number
  /** Only this card of the row is a tab stop. */
  isChosen: boolean
  onOpen: (listing: MapListing) => void
}

export const OfferCard = memo(function OfferCard(props: OfferCardProps) {
  const { listing, scope, isVerified, width, isChosen, onOpen } = props
  const { t, locale } = useI18n()
  const styles = useStyles(createStyles)
  const look = cardLook(useTheme(), scope)
  const { formatOffer } = useMoneyContext()
  const price = formatOffer(listing).primary
  const headline = listingHeadline(listing, t)
  const { area, rooms } = listingSizes(listing, t)
  const isNarrow = width < 300
  const isSideways = useIsLandscape()
  const published = formatDate(listing.publishedAt || null, 'day', locale)
  const transaction = t(transactionLook(listing.transactionType).title)
  return (
    <View style={[styles.card, look.card, { width }]}>
      <Touchable
        label={[transaction, price, headline, area, rooms].filter(Boolean).join(', ')}
        tabIndex={rowTabIndex(isChosen)}
        onPress={() => onOpen(listing)}
        pressedScale={0.985}
        style={[styles.content, isNarrow && styles.narrow]}
      >
        <View>
          <Photo
            source={listing.cover}
            recyclingKey={String(listing.id)}
            style={[styles.picture, isNarrow && styles.smallPicture, isSideways && styles.lowPicture]}
          />
          <TransactionBadge type={listing.transactionType} style={styles.transaction} />
          {isVerified && (
            <View role="img" aria-label={t('radar.home.legallyVerified')} style={styles.seal}>
              <Icon icon={ShieldCheck} size={14} color="onAccent" strokeWidth={2.6} />
            </View>
          )}
        </View>
        <View style={styles.texts}>
          <Text variant="price" color={look.price} numberOfLines={1} style={styles.price}>
            {price}
          </Text>
          <Text variant="caption" numberOfLines={1}>
            {headline}
          </Text>
          <View style={styles.row}>
            {area && <Fact icon={Scaling} text={area} color={look.fact} background={look.factGround} />}
            {rooms && <Fact icon={BedDouble} text={rooms} color={look.fact} background={look.factGround} />}
          </View>
          {!isSideways && (
            <>
              <View style={styles.footer}>
                <Text variant="caption" numberOfLines={1} style={styles.small}>{`ID: ${listing.id}`}</Text>
                <View style={styles.amenities}>
                  {amenities.map(
                    name =>
                      hasAmenity(listing, name) && (
                        <Icon key={name} icon={amenityIcons[name]} size={13} color="#10B981" />
                      ),
                  )}
                </View>
              </View>
              <Text variant="caption" numberOfLines={1} style={styles.small}>
                {published ? t('radar.home.publishDate', { date: published }) : t('radar.home.publishDateEmpty')}
              </Text>
            </>
          )}
        </View>
      </Touchable>
      <HeartSwitch
        listingId={listing.id}
        of={`${headline}, ${price}`}
        tabIndex={rowTabIndex(false)}
        style={styles.heart}
      />
    </View>
  )
})

const amenities: readonly Amenity[] = ['hasGarden', 'hasParking', 'hasBalcony', 'hasElevator', 'isFurnished']

function Fact({ icon, text, color, background }: { icon: IconGlyph; text: string; color: string; background: string }) {
  const styles = useStyles(createStyles)
  return (
    <View style={[styles.fact, { backgroundColor: background }]}>
      <Icon icon={icon} size={13} color={color} />
      <Text variant="badge" color={color} numberOfLines={1}>
        {text}
      </Text>
    </View>
  )
}

export const CARD_GAP = 16
const PICTURE = 90

const createStyles = ({ colors, shadow }: Theme) =>
  StyleSheet.create({
    card: {
      marginRight: CARD_GAP,
      borderRadius: 24,
      borderWidth: 1,
      boxShadow: shadow.card,
      // Browsers scroll by one card at most.
      ...({ scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle),
    },
    content: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12 },
    // Leaves more room, so that kind and district fit in a line.
    narrow: { gap: 10, padding: 10 },
    smallPicture: { width: 82, height: 82 },
    lowPicture: { height: 66 },
    picture: { width: PICTURE, height: PICTURE, borderRadius: 16 },
    transaction: { position: 'absolute', left: 6, right: 6, bottom: 6 },
    seal: {
      position: 'absolute',
      top: 4,
      right: 4,
      width: 24,
      height: 24,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 12,
      borderWidth: 1.5,
      borderColor: '#ffffff',
      backgroundColor: colors.accent,
    },
    texts: { flex: 1, gap: 3 },
    price: { paddingRight: 30 },
    row: { flexDirection: 'row', gap: 6, marginVertical: 2 },
    fact: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 7, height: 22, borderRadius: 8 },
    footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    amenities: { flexDirection: 'row', gap: 5 },
    small: { fontSize: 11, lineHeight: 14 },
    // Enlarges the touch area of the small heart.
    heart: { position: 'absolute', top: 2, right: 4, padding: 10 },
  })
