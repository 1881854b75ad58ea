import { StyleSheet, View } from 'react-native'

import { useLastDefined, useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { recheckSession } from '@/core/session'

import { Spinner, type SpinnerProps } from '../Spinner'
import { RetryPanel } from './RetryPanel'

export type WaitingPanelProps = {
  /** Text of the loading error. */
  failure?: string | null
  onRetry: () => Promise<unknown>
  /** Colour of the spinner. */
  color?: SpinnerProps['color']
}

/** Shown until content has loaded: a spinner, or the loading error with a retry button. */
export function WaitingPanel({ failure, onRetry, color }: WaitingPanelProps) {
  const { t } = useI18n()
  const reason = useLastDefined(failure)
  const { isBusy, run } = useTask(async () => {
    recheckSession()
    await onRetry()
  })
  if (reason) {
    return (
      <RetryPanel
        title={t('common.notLoaded')}
        text={reason}
        retryTitle={t('common.failure.retry')}
        onRetry={run}
        isBusy={isBusy}
      />
    )
  }
  return (
    <View style={styles.waiting}>
      <Spinner size="large" color={color} label={t('common.loading')} />
    </View>
  )
}

const styles = StyleSheet.create({ waiting: { padding: 48 } })
