import CircleOff from 'lucide-react-native/icons/circle-off'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useI18n } from '@/core/i18n'
import { chatColors, EmptyState, RetryPanel, Spinner } from '@/ui'

import { type useDealRoom } from './dealRoom'

/** Until the first messages have come. */
export function Waiting({ chat }: { chat: ReturnType<typeof useDealRoom>['chat'] }) {
  const { t } = useI18n()
  const { error } = chat
  const [failure, setFailure] = useState(error)
  // Each poll begins without one, and the panel is not to blink.
  if (error && error !== failure) setFailure(error)
  // The service keeps the deals of others to itself.
  if (failure?.status === 403 || failure?.status === 404) return <NoSuchDeal />
  return (
    <View style={styles.middle}>
      {failure ? (
        <RetryPanel
          title={t('common.notLoaded')}
          text={failureText(failure)}
          retryTitle={t('common.failure.retry')}
          onRetry={() => void chat.refetch()}
        />
      ) : (
        <Spinner size="large" color={chatColors.dark.primary} label={t('common.loading')} />
      )}
    </View>
  )
}

export function NoSuchDeal() {
  const { t } = useI18n()
  return (
    <View style={styles.middle}>
      <EmptyState icon={CircleOff} title={t('dealroom.chat.noSuchDeal')} text={t('dealroom.chat.noSuchDealHint')} />
    </View>
  )
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
})
