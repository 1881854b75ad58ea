import { type Failure, failureText } from '@/core/api'

/** What to tell the user; `failed` where the service gave no reason, whatever was wrong with it. */
export const failedText = (failure: Failure, failed: string): string =>
  failureText(failure.kind === 'broken' ? { ...failure, kind: 'refused' } : failure, failed)
