import { type Columns, type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { isoOrNull } from '../lib/time'

export type Role = 'ADMIN' | 'AGENT' | 'PRIVATE'

export interface UserRow {
  id: number
  email: string
  emailVerifiedAt: number | null
  pendingEmail: string | null
  phone: string | null
  phoneVerifiedAt: number | null
  name: string
  nameLocked: number
  image: string | null
  role: Role
  companyName: string | null
  isPartner: number
  isSuspended: number
  passwordHash: string | null
  createdAt: number
  lastLoginAt: number | null
  lastSeenAt: number | null
}

export const findUser = (db: Db, id: number) => db.one<UserRow>('SELECT * FROM users WHERE id = ?', id)
export const findUserByEmail = (db: Db, email: string) => db.one<UserRow>('SELECT * FROM users WHERE email = ?', email)

/** The user who has verified this number. Others may have entered it too, but that doesn't reserve it. */
export const findUserByPhone = (db: Db, phone: string) =>
  db.one<UserRow>('SELECT * FROM users WHERE phone = ? AND phoneVerifiedAt IS NOT NULL', phone)

/**
 * Whether a registration with this address is refused. Until the first sign-in it replaces the account: the response to
 * the first registration may have got lost, and the user may have corrected the form since.
 */
export function isEmailTaken(db: Db, address: string): boolean {
  const user = findUserByEmail(db, address)
  return user !== undefined && (user.lastLoginAt !== null || isEmailVerified(user))
}

export function requireFreeEmail(db: Db, address: string): void {
  if (findUserByEmail(db, address)) throw httpErrors.conflict('Ten adres e-mail ma już konto.')
}

export function requireFreePhone(db: Db, number: string): void {
  if (findUserByPhone(db, number)) throw httpErrors.conflict('Ten numer telefonu ma już konto.')
}

export function changeUser(db: Db, id: number, changes: Columns): UserRow {
  db.update('users', id, changes)
  const user = findUser(db, id)
  if (!user) throw httpErrors.signedOut()
  return user
}

/** Administrators don't need to verify their phone and email. */
export const isPhoneVerified = (user: UserRow) => user.role === 'ADMIN' || user.phoneVerifiedAt !== null
export const isEmailVerified = (user: UserRow) => user.role === 'ADMIN' || user.emailVerifiedAt !== null

/** The account as sent to its owner. Includes every key, because apps keep the old value of a missing one. */
export function ownAccount(user: UserRow) {
  return {
    id: user.id,
    email: user.email,
    name: user.name,
    phone: user.phone,
    image: user.image,
    role: user.role,
    companyName: user.companyName,
    isPartner: Boolean(user.isPartner),
    phoneVerified: isPhoneVerified(user),
    phoneVerifiedAt: isoOrNull(user.phoneVerifiedAt ?? (isPhoneVerified(user) ? user.createdAt : null)),
    emailVerified: isEmailVerified(user),
    emailVerifiedAt: isoOrNull(user.emailVerifiedAt ?? (isEmailVerified(user) ? user.createdAt : null)),
    pendingEmail: user.pendingEmail,
    profileNameLocked: Boolean(user.nameLocked),
    createdAt: isoOrNull(user.createdAt),
  }
}

export function publicUser(user: UserRow) {
  const { id, name, companyName, role, isPartner, image } = user
  return { id, name, companyName, role, isPartner: Boolean(isPartner), image }
}

/** Throws unless the phone is verified, with `email` also the email address. */
export function requireVerified(user: UserRow, { email }: { email: boolean }): void {
  if (!isPhoneVerified(user)) throw httpErrors.notVerified('Najpierw zweryfikuj numer telefonu kodem SMS.')
  if (email && !isEmailVerified(user)) throw httpErrors.notVerified('Najpierw potwierdź swój adres e-mail.')
}
