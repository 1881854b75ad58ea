import { request, type Result } from '@/core/api'
import { asRecord, isRecord } from '@/core/read'

type Session = { userId: number; token: string | null }

/** For a first or last name. The service stores both as one text of up to 120 characters. */
export const MAX_NAME_LENGTH = 59

/** Short, because the check only helps while typing. The service checks again when it saves. */
const CHECK_TIMEOUT_MS = 6000

/** Whether an account has the value already. */
export const checkIsTaken = (field: 'email' | 'phone', value: string, signal: AbortSignal): Promise<Result<boolean>> =>
  request('/api/auth/check-exists', {
    method: 'POST',
    body: { field, value, [field]: value },
    signal,
    timeoutMs: CHECK_TIMEOUT_MS,
    read: data => (isRecord(data) ? data.exists === true || data.taken === true : null),
  })

const RESET = '/api/auth/reset-password'

/** Sends a code by email to the account with this address. */
export const requestPasswordReset = (identifier: string) => request(RESET, { method: 'POST', body: { identifier } })

/** Retries are safe, because the service tells whether the reset was done before. */
export const resetPassword = (identifier: string, otp: string, newPassword: string) =>
  request(RESET, { method: 'POST', body: { identifier, otp, newPassword }, hasRetries: true })

/** Sends a code to the account's phone number. */
export const sendSmsCode = ({ userId, token }: Session) =>
  request('/api/mobile/v1/auth/sms/send', { method: 'POST', token, body: { userId } })

export const verifySmsCode = ({ userId, token }: Session, code: string) =>
  request('/api/mobile/v1/auth/sms/verify', {
    method: 'POST',
    token,
    body: { userId, code },
    read: data => asRecord(data).success === true || null,
  })
