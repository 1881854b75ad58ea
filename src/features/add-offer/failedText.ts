import { type Failure, failureText } from '@/core/api'

/** The message for a failed request; `failed` if the service gave no reason. */
export const failedText = (failure: Failure, failed: string): string =>
  failureText(failure.kind === 'broken' ? { ...failure, kind: 'refused' } : failure, failed)
