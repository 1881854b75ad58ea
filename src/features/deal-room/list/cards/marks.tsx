import House from 'lucide-react-native/icons/house'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Sparkles from 'lucide-react-native/icons/sparkles'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type Deal, type DealPhase, isSoldToAnother } from '@/domain/deals'
import { backAndForth, LoopingView, Pill, type Pulse, useTheme } from '@/ui'

import { sectionLooks } from '../looks'

const phasePulses: Record<DealPhase, Pulse | undefined> = {
  started: { opacity: 0.42, ms: 1000 },
  active: undefined,
  finalized: { opacity: 0.28, scale: 1.08, ms: 480 },
}

export function DealPhasePill({ phase, deal }: { phase: DealPhase; deal: Deal }) {
  const { t } = useI18n()
  const ending = deal.isListedAgain ? 'listedAgain' : isSoldToAnother(deal.status) && 'soldToAnother'
  if (ending) return <Pill title={t(`dealroom.phase.${ending}`)} icon={House} isUpperCase />
  return (
    <Pill
      title={t(`dealroom.phase.${phase}`)}
      icon={phase === 'finalized' ? Sparkles : ShieldCheck}
      color={sectionLooks[phase].color}
      isUpperCase
      pulse={phasePulses[phase]}
    />
  )
}

/** Shown when a deal waits for the user. */
export function AttentionBadge() {
  const { t } = useI18n()
  return <Pill title={t('dealroom.badges.attention')} color="danger" isFilled pulse={ATTENTION} />
}

const ATTENTION: Pulse = { opacity: 0.32, ms: 520 }

/** Small version of `AttentionBadge`, for deals without unread messages. */
export function AttentionDot({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useI18n()
  const { colors } = useTheme()
  return (
    <LoopingView
      role="img"
      aria-label={t('dealroom.badges.attention')}
      motion={pulse}
      style={[styles.dot, { backgroundColor: colors.danger }, style]}
    />
  )
}

const pulse = backAndForth(520, { from: { opacity: 1 }, to: { opacity: 0.32 } })

const styles = StyleSheet.create({ dot: { width: 10, height: 10, borderRadius: 5 } })
