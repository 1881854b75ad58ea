/*
 * Fills an `EmptyState` with a cloud icon, the given texts and a small button that calls
 * `onRetry`; the caller runs the retry and reports it through `isBusy`.
 */
import CloudOff from 'lucide-react-native/icons/cloud-off'

import { Button } from '../Button'
import { EmptyState } from './EmptyState'

export type RetryPanelProps = {
  title: string
  text?: string
  retryTitle: string
  onRetry: () => void
  isBusy?: boolean
}

/** Shown instead of content that failed to load. */
export function RetryPanel({ title, text, retryTitle, onRetry, isBusy }: RetryPanelProps) {
  return (
    <EmptyState
      icon={CloudOff}
      title={title}
      text={text}
      action={<Button title={retryTitle} kind="soft" size="small" onPress={onRetry} isBusy={isBusy} />}
    />
  )
}
