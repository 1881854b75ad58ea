import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import { StyleSheet, View } from 'react-native'

import { type Failure, failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type ListingAnswer } from '@/data/listing'
import { IconButton, RetryPanel, Skeleton, type Theme, useInsets, useStyles } from '@/ui'

import { useHeroHeight } from '../hero/useHeroHeight'

type WaitingPageProps = { answer: Pick<ListingAnswer, 'failure' | 'reload'>; onBack: () => void }

/** Shown while only the listing's id is known. */
export function WaitingPage({ answer: { failure, reload }, onBack }: WaitingPageProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const { photoHeight } = useHeroHeight()
  return (
    <View style={styles.page}>
      {failure ? (
        <View style={styles.failure}>
          <LoadingFailure failure={failure} reload={reload} />
        </View>
      ) : (
        <>
          <Skeleton style={[styles.hero, { height: photoHeight }]} />
          <View style={styles.sheet}>
            <Skeleton style={styles.title} />
            <Skeleton style={styles.line} />
            <Skeleton style={styles.facts} />
          </View>
        </>
      )}
      <View style={[styles.back, { top: Math.max(12, insets.top + 6) }]}>
        <IconButton icon={ChevronLeft} label={t('common.back')} kind="glass" size={46} onPress={onBack} />
      </View>
    </View>
  )
}

type LoadingFailureProps = { failure: Failure; reload: () => Promise<unknown> }

/** Shown in place of details that couldn't be loaded. */
function LoadingFailure({ failure, reload }: LoadingFailureProps) {
  const { t } = useI18n()
  const { isBusy, run } = useTask(async () => void (await reload()))
  return (
    <RetryPanel
      title={t('offer.detail.loadFailed')}
      text={failureText(failure)}
      retryTitle={t('common.failure.retry')}
      onRetry={run}
      isBusy={isBusy}
    />
  )
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    failure: { flex: 1, justifyContent: 'center' },
    hero: { borderRadius: 0 },
    sheet: { gap: 16, padding: 20 },
    title: { width: '80%', height: 28 },
    line: { width: '50%' },
    facts: { height: 120 },
    back: { position: 'absolute', left: 20 },
  })
