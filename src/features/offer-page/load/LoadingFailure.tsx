import { type Failure, failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { RetryPanel } from '@/ui'

type LoadingFailureProps = { failure: Failure; reload: () => Promise<unknown> }

/** Shown in place of details that couldn't be loaded. */
export function LoadingFailure({ failure, reload }: LoadingFailureProps) {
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
