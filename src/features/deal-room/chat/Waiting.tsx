import CircleOff from 'lucide-react-native/icons/circle-off'
import { StyleSheet, View } from 'react-native'

import { type Failure, failureText } from '@/core/api'
import { useLastDefined } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { chatColors, EmptyState, WaitingPanel } from '@/ui'

import { type useDealRoom } from './dealRoom'

/** The other side has deleted the deal, or it is between others: the service answers 403 or 404. */
export const isNoDeal = (failure: Failure | null | undefined) => failure?.status === 403 || failure?.status === 404

/** Shown until the first messages have loaded, or when they can't be. */
export function Waiting({ chat }: { chat: ReturnType<typeof useDealRoom>['chat'] }) {
  const failure = useLastDefined(chat.error)
  if (isNoDeal(failure)) return <NoSuchDeal />
  return (
    <View style={styles.middle}>
      <WaitingPanel failure={failure && failureText(failure)} onRetry={chat.refetch} color={chatColors.dark.primary} />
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
