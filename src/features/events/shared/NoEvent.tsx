import { StyleSheet, View } from 'react-native'

import { type Failure, failureText } from '@/core/api'
import { useI18n } from '@/core/i18n'
import { Button, EmptyState, type IconGlyph, WaitingPanel } from '@/ui'

type NoEventProps = {
  /** The service has no such event, or has it no longer. */
  isGone: boolean
  icon: IconGlyph
  title: string
  onBack: () => void
  failure: Failure | null
  onRetry: () => Promise<unknown>
}

/** Shown in place of an event that is loading, couldn't be loaded, or doesn't exist any more. */
export function NoEvent({ isGone, icon, title, onBack, failure, onRetry }: NoEventProps) {
  const { t } = useI18n()
  return (
    <View style={styles.middle}>
      {isGone ? (
        <EmptyState
          icon={icon}
          title={title}
          text={t('openHouse.event.loadErrorHint')}
          action={<Button title={t('common.back')} kind="soft" size="small" onPress={onBack} />}
        />
      ) : (
        <WaitingPanel failure={failure && failureText(failure)} onRetry={onRetry} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ middle: { flex: 1, justifyContent: 'center' } })
