/*
 * Lays a listing's location, title, price, area and days on the market over the lower part of its
 * card, above a glass panel with the former price, the price curve and the taste match. The facts
 * come ready-made in the card, while the taste profile comes from the session's store, so the
 * match follows what the user has swiped. Both visible cards render all of this, and `isTop`
 * decides whether the match row can be seen and pressed. Apart from the round button, which hands
 * the card to `onOpen`, everything lets touches through to the photo below.
 */
import { LinearGradient } from 'expo-linear-gradient'
import ChevronRight from 'lucide-react-native/icons/chevron-right'
import MapPin from 'lucide-react-native/icons/map-pin'
import Scaling from 'lucide-react-native/icons/scaling'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { useStore } from 'zustand'

import { plural, useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { GlassSurface, Icon, Text, Touchable, transition } from '@/ui'

import { type DiscoveryCard } from '../deck/discoveryCard'
import { type DiscoverySession } from '../deck/discoverySession'
import { tasteMatch } from '../deck/taste'
import { GOLD, GREEN } from './colors'
import { PriceHistoryChart } from './PriceHistoryChart'

type CardFactsProps = {
  card: DiscoveryCard
  session: DiscoverySession
  /**
   * False for the card underneath, whose match row is laid out but transparent and deaf to
   * touches.
   */
  isTop: boolean
  /** Width of the card. */
  width: number
  onOpen: (card: DiscoveryCard) => void
}

/**
 * `plural` picks one of these keys by the count. `as const` keeps them literal keys instead of
 * plain strings.
 */
const daysTexts = { one: 'discovery.daysOne', few: 'discovery.daysFew', many: 'discovery.daysMany' } as const

/** The texts at the bottom of a card. */
export function CardFacts({ card, session, isTop, width, onOpen }: CardFactsProps) {
  const { t } = useI18n()
  const { formatOffer } = useMoneyContext()
  // Selects only the profile, so turning photos doesn't render the facts again. A completed swipe
  // changes the profile and removes the card in one update, so the card that moves up already
  // shows a score that includes that swipe.
  const tasteProfile = useStore(session, state => state.tasteProfile)
  // `reason` is a text key, not a text, and is translated below. Before the first swipe the score
  // is 50 and the key `discovery.match.trying`.
  const { score, reason } = tasteMatch(card, tasteProfile)
  // A missing title is an empty string, so `??` wouldn't catch it. The button's label uses the
  // same fallback.
  const title = card.title || t('discovery.untitled')
  // At least 1, because `readCard` raises smaller values, so a count of zero needs no text.
  const { daysOnMarket } = card
  // `box-none` here and on the panel lets taps between the texts turn the photo; `none` on either
  // would also disable the button. `originalPrice` is an object or null, so `&&` never leaves a
  // bare number to render. Without it the days stand alone on the left; with it they move to the
  // right edge.
  return (
    <View pointerEvents="box-none" style={styles.facts}>
      {/* On a small card the texts reach up to where the photo is still bright. */}
      <LinearGradient
        pointerEvents="none"
        colors={['transparent', 'rgba(0,0,0,0.55)', 'rgba(0,0,0,0.55)']}
        locations={[0, 0.25, 1]}
        style={styles.ground}
      />
      <View pointerEvents="none" style={styles.texts}>
        <View style={styles.row}>
          <Icon icon={MapPin} size={14} color={GOLD} strokeWidth={2.4} />
          <Text variant="badge" color={GOLD} numberOfLines={1} style={styles.location}>
            {(card.location || t('discovery.country')).toUpperCase()}
          </Text>
        </View>
        <Text variant="title" numberOfLines={1}>
          {title}
        </Text>
        <View style={styles.row}>
          <Text variant="price" numberOfLines={1}>
            {formatOffer(card).primary}
          </Text>
          <View style={styles.divider} />
          <Icon icon={Scaling} size={15} color="textMuted" />
          <Text variant="strong">{`${card.area} m²`}</Text>
        </View>
      </View>
      <GlassSurface pointerEvents="box-none" intensity={30} tint="rgba(24,24,28,0.5)" style={styles.panel}>
        <View pointerEvents="none" style={styles.figures}>
          {card.originalPrice && (
            <View style={styles.figure}>
              <Text variant="badge" color="textMuted">
                {t('discovery.startPrice')}
              </Text>
              <Text variant="label" color="textMuted" numberOfLines={1} style={styles.startPrice}>
                {formatOffer({ price: card.originalPrice }).primary}
              </Text>
            </View>
          )}
          <View style={[styles.figure, card.originalPrice && styles.right]}>
            <Text variant="badge" color="textMuted">
              {t('discovery.onMarket')}
            </Text>
            <Text variant="label">{t(plural(daysOnMarket, daysTexts), { count: daysOnMarket })}</Text>
          </View>
        </View>
        {card.priceHistory.length > 0 && (
          <View pointerEvents="none">
            <PriceHistoryChart data={card.priceHistory} width={width - 2 * (EDGE + PANEL_EDGE)} />
          </View>
        )}
        {/* The next card already reserves the room, and shows this once it is on top. */}
        <Animated.View
          pointerEvents={isTop ? 'box-none' : 'none'}
          style={[styles.row, appear, { opacity: isTop ? 1 : 0 }]}
        >
          <View pointerEvents="none" style={styles.match}>
            <Text variant="badge" color={GREEN}>
              {t('discovery.smartMatch', { score })}
            </Text>
            <Text variant="caption" numberOfLines={2} style={styles.reason}>
              {t(reason)}
            </Text>
          </View>
          <Touchable
            label={t('discovery.open', { title })}
            hitSlop={14}
            pressedScale={0.9}
            onPress={() => onOpen(card)}
            style={styles.open}
          >
            <Icon icon={ChevronRight} size={22} color="#000000" strokeWidth={2.6} />
          </Touchable>
        </Animated.View>
      </GlassSurface>
    </View>
  )
}

/**
 * Fades the match row in when `isTop` turns true. This works because the row is already mounted at
 * opacity 0 on the next card.
 */
const appear = transition(['opacity'], 200)

/**
 * The chart needs its width in numbers, so the component subtracts both edges on both sides: a
 * card 360 wide leaves 360 - 2 * (16 + 16) = 296. The constants must stay above `styles`, which
 * reads them as the module loads.
 */
const EDGE = 16
const PANEL_EDGE = 16

/**
 * `ground` undoes `EDGE` with negative offsets to reach the card's borders, and starts 70 above
 * the texts so that the gradient can fade in. `reason` reserves its height even for a short text,
 * which keeps the panel from changing size with the reason.
 */
const styles = StyleSheet.create({
  facts: { position: 'absolute', left: EDGE, right: EDGE, bottom: EDGE, gap: 12 },
  ground: { position: 'absolute', top: -70, left: -EDGE, right: -EDGE, bottom: -EDGE },
  texts: { gap: 4, paddingHorizontal: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  location: { flexShrink: 1, letterSpacing: 0.8 },
  divider: { width: 1, height: 16, backgroundColor: 'rgba(255,255,255,0.3)' },
  panel: { gap: 8, padding: PANEL_EDGE - StyleSheet.hairlineWidth, borderRadius: 22 },
  figures: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  figure: { flexShrink: 1, gap: 2 },
  right: { alignItems: 'flex-end' },
  startPrice: { textDecorationLine: 'line-through' },
  match: { flex: 1, gap: 2 },
  reason: { minHeight: 36 },
  open: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: '#ffffff',
  },
})
