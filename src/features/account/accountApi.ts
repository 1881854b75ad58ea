import { callService, type ServiceCall } from '@/core/api'
import { asRecord, firstText } from '@/core/read'

/** "offline": no answer came, or one that the service didn't write. `message` is the service's own text. */
export type Failure = { ok: false; error: 'offline' | 'refused'; message?: string }
export type Outcome = { ok: true } | Failure

type Session = { userId: number; token: string | null }

const OFFLINE: Outcome = { ok: false, error: 'offline' }

const post = (path: string, call: ServiceCall) => callService(path, { method: 'POST', ...call }).catch(() => null)

async function submit(path: string, call: ServiceCall): Promise<Outcome> {
  const answer = await post(path, call)
  if (answer?.response.ok) return { ok: true }
  return answer?.data ? refusal(answer.data) : OFFLINE
}

const refusal = (data: unknown): Outcome => ({ ok: false, error: 'refused', message: firstText(data, 'message') })

/** Whether an account has the value already; undefined when the service can't tell. */
export async function checkIsTaken(
  field: 'email' | 'phone',
  value: string,
  signal: AbortSignal,
): Promise<boolean | undefined> {
  const answer = await post('/api/auth/check-exists', { body: { field, value, [field]: value }, signal })
  if (!answer?.response.ok || !answer.data) return undefined
  const { exists, taken } = asRecord(answer.data)
  return exists === true || taken === true
}

/** Has a code mailed to the account with this address. */
export const requestPasswordReset = (identifier: string) => submit('/api/auth/reset-password', { body: { identifier } })

export const resetPassword = (identifier: string, otp: string, newPassword: string) =>
  submit('/api/auth/reset-password', { body: { identifier, otp, newPassword } })

/** Has a code sent to the phone number of the account. */
export const sendSmsCode = ({ userId, token }: Session) =>
  submit('/api/mobile/v1/auth/sms/send', { token, body: { userId } })

export async function verifySmsCode({ userId, token }: Session, code: string): Promise<Outcome> {
  const answer = await post('/api/mobile/v1/auth/sms/verify', { token, body: { userId, code } })
  if (!answer?.data) return OFFLINE
  const isAccepted = answer.response.ok && asRecord(answer.data).success === true
  return isAccepted ? { ok: true } : refusal(answer.data)
}
