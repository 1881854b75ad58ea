import { type StoreApi } from 'zustand'

import { type User } from '../user'

/** `error` is a text for the user. */
export type AccountActionResult = { ok: true } | { ok: false; error: string; alreadyVerified?: true }

/** Signed in: `user` and `token` are both set. Signed out: both are null. No operation ever throws. */
export type AuthState = {
  user: User | null
  /** The bearer token, without "Bearer ". */
  token: string | null
  /** Why the last sign-in or registration failed, in words for the user. */
  error: string | null
  isRadarActive: boolean
} & SignInActions &
  SessionActions &
  ProfileActions &
  EmailActions

/** Each returns true on success. Otherwise `error` tells why, or is null if the user cancelled. */
export type SignInActions = {
  login: (email: string, password: string, options?: { registrationPhoneE164?: string | null }) => Promise<boolean>
  /**
   * Creates an account without signing in. Until the first sign-in it can be repeated, and replaces the account. The
   * agency name is for agents only.
   */
  register: (
    email: string,
    password: string,
    firstName: string,
    lastName: string,
    phone: string,
    role: string,
    agencyName?: string | null,
  ) => Promise<boolean>
  /** Without an address, that of the last sign-in is used. Stops silently once `isWanted` returns false. */
  loginWithPasskey: (email?: string | null, isWanted?: () => boolean) => Promise<boolean>
}

export type SessionActions = {
  restoreSession: () => Promise<void>
  /** Fetches the user again. A rejected token changes nothing: only `logout` ends a session. */
  refreshUser: () => Promise<void>
  logout: () => Promise<void>
  setRadarActive: (isActive: boolean) => Promise<void>
}

export type ProfileActions = {
  /** Shows the picture at once, and uploads it unless it is on a server already. */
  updateAvatar: (avatar: string) => Promise<void>
  /** Both names together, or the phone, or all three. */
  updateProfileBasics: (changes: {
    firstName?: string
    lastName?: string
    phone?: string
  }) => Promise<AccountActionResult>
  deleteAccount: (password: string) => Promise<AccountActionResult>
}

export type EmailActions = {
  /** Has a code sent to the new address. */
  requestProfileEmailChange: (newEmail: string) => Promise<AccountActionResult>
  confirmProfileEmailChange: (newEmail: string, code: string) => Promise<AccountActionResult>
  /** Has a code sent to the current address. */
  sendCurrentEmailVerification: () => Promise<AccountActionResult>
  confirmCurrentEmailVerification: (code: string) => Promise<AccountActionResult>
}

export type SessionStore = Pick<StoreApi<AuthState>, 'getState' | 'setState'>
