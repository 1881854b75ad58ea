import Banknote from 'lucide-react-native/icons/banknote'
import Heart from 'lucide-react-native/icons/heart'
import MessagesSquare from 'lucide-react-native/icons/messages-square'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Sparkles from 'lucide-react-native/icons/sparkles'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Icon, InfoGroup } from '@/ui'

import { SwitchRow } from './SwitchRow'

export const FAVORITES_COLOR = '#E7A7C8'

const kinds = [
  {
    field: 'favoritesNotifyPriceChange',
    title: 'radar.calibration.notifyPriceChange',
    text: 'radar.calibration.notifyPriceChangeDesc',
    icon: Banknote,
  },
  {
    field: 'favoritesNotifyDealProposals',
    title: 'radar.calibration.notifyDealProposals',
    text: 'radar.calibration.notifyDealProposalsDesc',
    icon: MessagesSquare,
  },
  {
    field: 'favoritesNotifyStatusChange',
    title: 'radar.calibration.notifyStatusChange',
    text: 'radar.calibration.notifyStatusChangeDesc',
    icon: ShieldCheck,
  },
  {
    field: 'favoritesNotifyNewSimilar',
    title: 'radar.calibration.notifyNewSimilar',
    text: 'radar.calibration.notifyNewSimilarDesc',
    icon: Sparkles,
  },
] as const

/** Switches for the kinds of pushes about favorites. */
export function FavoritesSection() {
  const { t } = useI18n()
  return (
    <InfoGroup title={t('radar.calibration.favoritesNotifyTitle')}>
      {kinds.map(kind => (
        <SwitchRow key={kind.field} {...kind} color={FAVORITES_COLOR} />
      ))}
    </InfoGroup>
  )
}

/** Hearts and sparkles behind the main switch. */
export const HeartScatter = memo(function HeartScatter() {
  return (
    <View pointerEvents="none" aria-hidden style={styles.scatter}>
      {Array.from({ length: 36 }, (_, index) => {
        const isHeart = index % 4 === 0 || index % 7 === 0
        const color = index % 5 === 0 ? '#ff87c3' : '#e7a7c8'
        const place = {
          left: 6 + ((31 * index) % 302),
          top: 6 + ((53 * index) % 92),
          opacity: 0.2 + 0.06 * (index % 4),
          transform: [{ rotate: `${(19 * index) % 360}deg` }],
        }
        return (
          <View key={index} style={[styles.icon, place]}>
            <Icon icon={isHeart ? Heart : Sparkles} size={isHeart ? 10 : 8} color={color} isFilled={index % 4 === 0} />
          </View>
        )
      })}
    </View>
  )
})

const styles = StyleSheet.create({
  scatter: { ...StyleSheet.absoluteFill, overflow: 'hidden', borderRadius: 20 },
  icon: { position: 'absolute' },
})
