import { StyleSheet } from 'react-native'

import { useNow } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { countdownUrgencyColor, getCountdownParts, type Moment, msUntil, pad2 } from '@/domain/timeLeft'
import { Text } from '@/ui'

type LiveEventCountdownProps = {
  targetAt: Moment
  /** Shown after `targetAt`. By default it says that the event has started. */
  past?: string
}

/**
 * Days, hours, minutes and seconds in one line. A component of its own, so that nothing else re-renders each second.
 */
export function LiveEventCountdown({ targetAt, past }: LiveEventCountdownProps) {
  const { t } = useI18n()
  const now = useNow()
  const parts = getCountdownParts(targetAt, now)
  if (!parts) {
    return (
      <Text variant="label" color="accent">
        {past ?? t('openHouse.live.countdownStarted')}
      </Text>
    )
  }
  const { days, hours, minutes, seconds } = parts
  return (
    <Text
      role="timer"
      variant="label"
      color={countdownUrgencyColor(msUntil(targetAt, now))}
      numberOfLines={1}
      style={styles.digits}
    >
      {[days, hours, minutes, seconds].map(pad2).join(':')}
    </Text>
  )
}

const styles = StyleSheet.create({ digits: { fontWeight: '800', fontVariant: ['tabular-nums'] } })
