import { request, type Result } from '@/core/api'
import { asRecord, isRecord } from '@/core/read'

type Session = { userId: number; token: string | null }

/** Of a first or last name: the service keeps both as one text of up to 120 letters. */
export const MAX_NAME_LENGTH = 59

/** Only a help while typing: the service checks again when it saves, and nobody waits for long. */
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

/** Has a code mailed to the account with this address. */
export const requestPasswordReset = (identifier: string) => request(RESET, { method: 'POST', body: { identifier } })

/** Sent again where no answer comes: the service tells whether it was done before. */
export const resetPassword = (identifier: string, otp: string, newPassword: string) =>
  request(RESET, { method: 'POST', body: { identifier, otp, newPassword }, hasRetries: true })

/** Has a code sent to the phone number of the account. */
export const sendSmsCode = ({ userId, token }: Session) =>
  request('/api/mobile/v1/auth/sms/send', { method: 'POST', token, body: { userId } })

export const verifySmsCode = ({ userId, token }: Session, code: string) =>
  request('/api/mobile/v1/auth/sms/verify', {
    method: 'POST',
    token,
    body: { userId, code },
    read: data => asRecord(data).success === true || null,
  })
