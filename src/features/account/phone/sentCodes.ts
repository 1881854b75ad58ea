import { type User } from '@/core/user'
import { storage } from '@/platform/storage'

/** The codes sent to the user's current number; `lastAt` is in whole seconds. */
export type SentCodes = { count: number; lastAt: number }

export const inSeconds = (ms: number) => Math.floor(ms / 1000)

const keysOf = ({ id }: User) => [`@sms_count_${id}`, `@sms_time_${id}`, `@sms_phone_${id}`] as const

export async function readSentCodes(user: User): Promise<SentCodes> {
  const [count, lastAt, phone] = await storage.getMany(keysOf(user))
  const isOtherNumber = Boolean(phone) && phone !== user.phone
  return isOtherNumber ? { count: 0, lastAt: 0 } : { count: Number(count) || 0, lastAt: Number(lastAt) || 0 }
}

export async function saveSentCodes(user: User, { count, lastAt }: SentCodes): Promise<void> {
  const [countKey, timeKey, phoneKey] = keysOf(user)
  await storage.setMany({ [countKey]: String(count), [timeKey]: String(lastAt), [phoneKey]: user.phone })
}

/**
 * Overwrites the verified number, which would stay on the device after a sign-out. Codes for the next number are
 * counted from 0.
 */
export const clearSentNumber = (user: User): Promise<unknown> => storage.set(keysOf(user)[2], 'confirmed')

/** In how many seconds another code may be asked for: 0 means now, null means never. */
export function waitForNextCode({ count, lastAt }: SentCodes, now: number): number | null {
  const pause = count === 0 ? 0 : count === 1 ? 300 : 3600
  // `now` may be slightly behind the clock that set `lastAt`.
  const left = Math.min(pause, Math.max(0, lastAt + pause - now))
  return left === 0 && count >= 2 ? null : left
}
