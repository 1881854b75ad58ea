import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { formatPlnAmount } from '@/domain/money'
import { Icon, LoopingView, Text, Touchable, withHaptic } from '@/ui'

import { glow } from './motions'

export const GOLD = '#FFC53D'

type OwnerFinalDecisionCtaProps = { amount: number; onPress: () => void }

/** Leads the owner to the final decision, once the buyer has accepted the price. */
export function OwnerFinalDecisionCta({ amount, onPress }: OwnerFinalDecisionCtaProps) {
  const { t } = useI18n()
  const price = amount > 0 ? formatPlnAmount(amount) : '—'
  const press = withHaptic('medium', onPress)
  return (
    <View style={styles.group}>
      <View style={styles.hint}>
        <Text variant="label" color={GOLD}>
          {t('dealroom.ownerCta.hintTitle')}
        </Text>
        <Text variant="caption">{t('dealroom.ownerCta.hintBody')}</Text>
      </View>
      <Touchable
        label={t('dealroom.ownerCta.a11yLabel', { amount: price })}
        accessibilityHint={t('dealroom.ownerCta.a11yHint')}
        onPress={press}
        style={styles.card}
      >
        <LoopingView motion={shine} style={styles.frame} />
        <Text variant="badge" color={GOLD} align="center">
          {t('dealroom.ownerCta.eyebrow')}
        </Text>
        <Text variant="display" align="center" numberOfLines={1} adjustsFontSizeToFit>
          {price}
        </Text>
        <Text variant="caption" align="center">
          {t('dealroom.ownerCta.sub')}
        </Text>
        <View style={styles.tap}>
          <Text variant="label" color={GOLD}>
            {t('dealroom.ownerCta.tap')}
          </Text>
          <Icon icon={ChevronRight} size={16} color={GOLD} />
        </View>
      </Touchable>
    </View>
  )
}

const shine = glow({ opacity: 0.6 }, { scale: 1.012 }, 900)

const styles = StyleSheet.create({
  group: { gap: 10 },
  hint: { gap: 2 },
  card: { gap: 4, padding: 16, borderRadius: 18, backgroundColor: 'rgba(52,199,89,0.16)' },
  frame: {
    ...StyleSheet.absoluteFill,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: GOLD,
    boxShadow: `0px 0px 14px ${GOLD}66`,
  },
  tap: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, marginTop: 4 },
})
