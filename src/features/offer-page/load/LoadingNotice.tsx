import CloudOff from 'lucide-react-native/icons/cloud-off'

import { type Failure, failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { Banner, Button } from '@/ui'

type LoadingNoticeProps = { failure: Failure; reload: () => Promise<unknown> }

/** `LoadingFailure` for the bottom bar, which would cover a message in the page. */
export function LoadingNotice({ failure, reload }: LoadingNoticeProps) {
  const { t } = useI18n()
  const { isBusy, run } = useTask(async () => void (await reload()))
  return (
    <>
      <Banner tone="warning" icon={CloudOff} title={t('offer.detail.loadFailed')}>
        {failureText(failure)}
      </Banner>
      <Button title={t('common.failure.retry')} kind="quiet" isBusy={isBusy} onPress={run} />
    </>
  )
}
