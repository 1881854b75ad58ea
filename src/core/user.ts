import { storage } from '@/platform/storage'

import { digitsOf, extractRawPhoneFromApi, loadPhoneRules, NO_PHONE, userHasDialablePhone } from './phone'
import { firstFilled, firstText, isRecord, type JsonRecord } from './read'

/** The signed-in user: the service's record, of which only the fields in use are listed, and derived fields. */
export type User = {
  id: number
  email?: string | null
  name?: string | null
  /** "ADMIN", "AGENT", "PRIVATE" and others. */
  role?: string | null
  companyName?: string | null
  contactPhone?: string | null
  image?: string | null
  isVerified?: boolean
  firstName: string
  lastName: string
  /** Formatted for display; "Brak numeru" if there is none. */
  phone: string
  avatar: string | null
  isVerifiedPhone: boolean
  isEmailVerified: boolean
  emailVerifiedAt: string | null
  /** A new address that the user hasn't confirmed yet. */
  pendingEmail: string | null
  profileNameLocked: boolean
}

/** Allows a line break after the @, so that a long address doesn't break within a word. */
export const breakableEmail = (email: string): string => email.replace('@', '@\u200b')

// eslint-disable-next-line no-restricted-syntax -- stands in stored records
const NO_NAME = 'Użytkownik'

const phoneFlags = [
  'phoneVerified',
  'isVerifiedPhone',
  'isPhoneVerified',
  'verifiedPhone',
  'phone_verified',
  'smsVerified',
]

/** Null unless `record` is a user with an id. The phone isn't formatted yet: see `withFormattedPhone`. */
export function normalizeUser(record: unknown): User | null {
  if (!isRecord(record)) return null
  const id = Number(record.id)
  if (!(id > 0)) return null

  const [firstName, ...lastNames] = String(firstFilled(record.name, record.contactName) ?? NO_NAME).split(' ')
  const phone = extractRawPhoneFromApi(record)
  const { emailVerifiedAt } = record
  return {
    ...record,
    id,
    firstName: firstName || NO_NAME,
    lastName: lastNames.join(' '),
    phone: phone && userHasDialablePhone(phone) ? phone : NO_PHONE,
    avatar: (firstFilled(record.image, record.avatar) as string | undefined) ?? null,
    isVerifiedPhone: phoneFlags.some(flag => record[flag] === true) || Boolean(firstText(record, 'phoneVerifiedAt')),
    isEmailVerified: isEmailVerified(record),
    emailVerifiedAt: typeof emailVerifiedAt === 'string' && emailVerifiedAt.trim() ? emailVerifiedAt : null,
    pendingEmail: firstText(record, 'pendingEmail') ?? null,
    profileNameLocked: record.profileNameLocked === true || record.identityNameLocked === true,
  }
}

function isEmailVerified({ emailVerified, isEmailVerified, emailVerifiedAt, isVerified }: JsonRecord) {
  const flags = [emailVerified, isEmailVerified]
  if (flags.includes(true) || firstFilled(emailVerifiedAt) !== undefined) return true
  return isVerified === true && !flags.includes(false)
}

/** Keeps verifications that the service's record doesn't mention. */
export function preserveVerificationFlags(user: User, held: User | null, record: JsonRecord): User {
  const isSilentOn = (...names: string[]) => !names.some(name => name in record)
  const kept = { ...user }
  if (held?.isVerifiedPhone && isSilentOn(...phoneFlags, 'phoneVerifiedAt')) kept.isVerifiedPhone = true
  if (held?.isEmailVerified && isSilentOn('emailVerified', 'isEmailVerified', 'emailVerifiedAt')) {
    kept.isEmailVerified = true
    kept.emailVerifiedAt ??= held.emailVerifiedAt
  }
  return kept
}

export function preservePhoneIfMissingFromApi(user: User, held: User | null, record: JsonRecord): User {
  const isMissing = !userHasDialablePhone(extractRawPhoneFromApi(record))
  return held && isMissing && userHasDialablePhone(held.phone) ? { ...user, phone: held.phone } : user
}

/** Formats the phone for display. Reuses the format of `held` for the same number, which saves loading the rules. */
export async function withFormattedPhone(user: User, held?: User | null): Promise<User> {
  if (user.phone === NO_PHONE) return user
  if (held && digitsOf(held.phone) === digitsOf(user.phone)) return { ...user, phone: held.phone }
  const rules = await loadPhoneRules()
  return rules ? { ...user, phone: rules.formatPhoneForDisplay(user.phone) } : user
}

// Verifications on this device count until the user signs out, because a response of the service may be older.
const phoneKey = (userId: number) => `@brontavi_phone_verified_${userId}`
const emailKey = (userId: number) => `@brontavi_email_verified_${userId}`

const persistFlag = (key: string, isSet: boolean) => (isSet ? storage.set(key, '1') : storage.remove(key))

export const persistLocalPhoneVerified = (userId: number, isVerified: boolean) =>
  persistFlag(phoneKey(userId), isVerified)

export const persistLocalEmailVerified = (userId: number, isVerified: boolean) =>
  persistFlag(emailKey(userId), isVerified)

export async function loadLocalVerificationFlags(userId: number): Promise<{ phone: boolean; email: boolean }> {
  const [phone, email] = await storage.getMany([phoneKey(userId), emailKey(userId)])
  return { phone: phone === '1', email: email === '1' }
}

/** Adds the verifications on this device. Administrators always count as verified. */
export async function hydrateWithLocalFlags(user: User): Promise<User> {
  const local = await loadLocalVerificationFlags(user.id)
  const isAdmin = user.role?.toUpperCase() === 'ADMIN'
  if (isAdmin) {
    void persistLocalPhoneVerified(user.id, true)
    void persistLocalEmailVerified(user.id, true)
  }
  const isVerifiedPhone = user.isVerifiedPhone || local.phone || isAdmin
  return local.email || isAdmin ? { ...withEmailVerified(user), isVerifiedPhone } : { ...user, isVerifiedPhone }
}

export const withEmailVerified = (user: User): User =>
  user.isEmailVerified
    ? user
    : { ...user, isEmailVerified: true, emailVerifiedAt: user.emailVerifiedAt ?? new Date().toISOString() }
