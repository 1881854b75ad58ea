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
  /** The address of a registration that got no answer: its account may be there all the same. */
  unansweredEmail: string | null
  isRadarActive: boolean
} & SignInActions &
  SessionActions &
  ProfileActions &
  EmailActions

/** They give true on success; else `error` tells why, and stays null where the user cancelled. */
export type SignInActions = {
  login: (email: string, password: string, options?: { registrationPhoneE164?: string | null }) => Promise<boolean>
  /** Makes an account and signs nobody in. The agency name counts for agents only. */
  register: (
    email: string,
    password: string,
    firstName: string,
    lastName: string,
    phone: string,
    role: string,
    agencyName?: string | null,
  ) => Promise<boolean>
  /** Without an address, that of the last sign-in is used. */
  loginWithPasskey: (email?: string | null) => Promise<boolean>
}

export type SessionActions = {
  /** Brings back the session of the last run. */
  restoreSession: () => Promise<void>
  /** Reads the user anew. A refusal changes nothing: only `logout` ends a session. */
  refreshUser: () => Promise<void>
  logout: () => Promise<void>
  setRadarActive: (isActive: boolean) => Promise<void>
}

export type ProfileActions = {
  /** Shows the picture at once; one that is not on a server yet is also sent to the service. */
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
  /** Asks for a code to the new address. */
  requestProfileEmailChange: (newEmail: string) => Promise<AccountActionResult>
  confirmProfileEmailChange: (newEmail: string, code: string) => Promise<AccountActionResult>
  /** Asks for a code to the present address. */
  sendCurrentEmailVerification: () => Promise<AccountActionResult>
  confirmCurrentEmailVerification: (code: string) => Promise<AccountActionResult>
}

/** What the operations work on. */
export type SessionStore = Pick<StoreApi<AuthState>, 'getState' | 'setState'>
