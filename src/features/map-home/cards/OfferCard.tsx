import Armchair from 'lucide-react-native/icons/armchair'
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down'
import BedDouble from 'lucide-react-native/icons/bed-double'
import Heart from 'lucide-react-native/icons/heart'
import PanelTop from 'lucide-react-native/icons/panel-top'
import Scaling from 'lucide-react-native/icons/scaling'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import SquareParking from 'lucide-react-native/icons/square-parking'
import Trees from 'lucide-react-native/icons/trees'
import { memo } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { readId } from '@/domain/listing'
import { getTransactionBadge, type MapOffer } from '@/features/radar'
import { Icon, type IconGlyph, Photo, Text, type Theme, Touchable, useStyles, useTheme } from '@/ui'

import { type FavoritesScope } from '../scopes'
import { cardLook } from './cardLook'

export type OfferCardProps = {
  offer: MapOffer
  index: number
  price: string
  publishDate: string
  /** Tints the card in the favourites view. */
  scope: FavoritesScope | null
  isFavorite: boolean
  isVerified: boolean
  width: number
  onOpen: (index: number) => void
  onToggleFavorite: (offerId: number) => void
}

export const OfferCard = memo(function OfferCard(props: OfferCardProps) {
  const { offer, index, price, publishDate, scope, isFavorite, isVerified, width, onOpen, onToggleFavorite } = props
  const { t } = useI18n()
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const look = cardLook(theme, scope)
  const badge = getTransactionBadge(offer.raw.transactionType)
  return (
    <View style={[styles.card, look.card, { width }]}>
      <Touchable
        label={`${badge.label}, ${price}, ${offer.type}, ${offer.area}, ${offer.rooms}`}
        onPress={() => onOpen(index)}
        pressedScale={0.985}
        style={styles.content}
      >
        <View>
          <Photo source={offer.image} recyclingKey={String(offer.id)} style={styles.picture} />
          <View style={[styles.transaction, { backgroundColor: badge.color }]}>
            <Text variant="badge" color="onAccent" style={styles.transactionText}>
              {badge.label}
            </Text>
          </View>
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
            {offer.type}
          </Text>
          <View style={styles.row}>
            <Fact icon={Scaling} text={offer.area} color={look.fact} background={look.factGround} />
            <Fact icon={BedDouble} text={offer.rooms} color={look.fact} background={look.factGround} />
          </View>
          <View style={styles.footer}>
            <Text variant="caption" numberOfLines={1} style={styles.small}>{`ID: ${offer.id}`}</Text>
            <View style={styles.amenities}>
              {amenities.map(
                ([flag, icon]) => Boolean(offer.raw[flag]) && <Icon key={flag} icon={icon} size={13} color="#10B981" />,
              )}
            </View>
          </View>
          <Text variant="caption" numberOfLines={1} style={styles.small}>
            {publishDate}
          </Text>
        </View>
      </Touchable>
      <Touchable
        role="switch"
        label={t('radar.home.favoritesTab')}
        aria-checked={isFavorite}
        onPress={() => onToggleFavorite(readId(offer.id) ?? 0)}
        pressedScale={0.8}
        style={styles.heart}
      >
        <Icon icon={Heart} size={22} color={isFavorite ? '#FF3B30' : 'textMuted'} isFilled={isFavorite} />
      </Touchable>
    </View>
  )
})

const amenities: readonly [string, IconGlyph][] = [
  ['hasGarden', Trees],
  ['hasParking', SquareParking],
  ['hasBalcony', PanelTop],
  ['hasElevator', ArrowUpDown],
  ['isFurnished', Armchair],
]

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
      // Where a browser lets the row rest, one card further at most.
      ...({ scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle),
    },
    content: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12 },
    picture: { width: PICTURE, height: PICTURE, borderRadius: 16 },
    transaction: {
      position: 'absolute',
      left: 6,
      right: 6,
      bottom: 6,
      alignItems: 'center',
      paddingVertical: 2,
      borderRadius: 8,
    },
    transactionText: { fontSize: 10, lineHeight: 13, letterSpacing: 0.4 },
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
    // As large as a finger, though the heart is small.
    heart: { position: 'absolute', top: 2, right: 4, padding: 10 },
  })
