import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { formatPlnAmount } from '@/domain/money'
import { LoopingView, Text } from '@/ui'

import { heartbeat } from './motions'

type HeartbeatWaitingPulseProps = { amount?: number | null; headline?: string; sublabel?: string }

/** Pulsing banner for the buyer, until the owner has made the final decision. */
export function HeartbeatWaitingPulse({ amount, headline, sublabel }: HeartbeatWaitingPulseProps) {
  const { t } = useI18n()
  return (
    <LoopingView role="alert" aria-label={t('dealroom.heartbeat.a11y')} motion={beats.banner} style={styles.banner}>
      <LoopingView motion={beats.halo} style={styles.halo} />
      <LoopingView motion={beats.texts} style={styles.texts}>
        <View style={styles.eyebrow}>
          <View style={styles.dot} />
          <Text variant="badge" color={GREEN}>
            {t('dealroom.heartbeat.eyebrow')}
          </Text>
          <View style={styles.dot} />
        </View>
        <Text variant="heading" align="center" numberOfLines={2}>
          {headline || t('dealroom.heartbeat.defaultHeadline')}
        </Text>
        {Boolean(amount) && (
          <Text variant="price" color={GREEN} numberOfLines={1}>
            {formatPlnAmount(amount!)}
          </Text>
        )}
        <Text variant="caption" align="center" numberOfLines={3}>
          {sublabel || t('dealroom.heartbeat.defaultSublabel')}
        </Text>
      </LoopingView>
    </LoopingView>
  )
}

const GREEN = '#34C759'

const beats = {
  banner: heartbeat({}, { scale: 1.035 }),
  halo: heartbeat({ opacity: 0.18 }, { opacity: 0.7 }),
  texts: heartbeat({ opacity: 0.78 }, {}),
}

const styles = StyleSheet.create({
  banner: { marginHorizontal: 6, borderRadius: 18 },
  halo: {
    ...StyleSheet.absoluteFill,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: GREEN,
    backgroundColor: 'rgba(52,199,89,0.22)',
    boxShadow: `0px 0px 18px ${GREEN}`,
  },
  texts: { alignItems: 'center', gap: 4, padding: 16 },
  eyebrow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: GREEN },
})
