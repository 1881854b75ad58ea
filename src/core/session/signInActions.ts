import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { API_URL, callService, mobileFetchJson } from '../api'
import { LAST_LOGIN_EMAIL_KEY, markPasskeyEnabledForUser, PasskeyService, readLastLoginEmail } from '../passkeys'
import { mergePhoneIntoUser, normalizePhoneE164 } from '../phone'
import { asRecord, firstText } from '../read'
import { hydrateWithLocalFlags, normalizeUser, type User } from '../user'
import { fetchUserRecord, type Session, USER_KEY } from './heldUser'
import { NO_CONNECTION, signInMessage } from './signInMessage'
import { normalizeToken, TOKEN_KEY } from './token'
import { type SessionStore, type SignInActions } from './types'

const LOGIN_FAILED = 'Błąd logowania'

export function signInActions(store: SessionStore): SignInActions {
  /** Runs a sign-in; what it throws becomes the store's `error`. */
  async function attempt(signIn: () => Promise<boolean>, inWords = (message: string) => message) {
    store.setState({ error: null })
    try {
      return await signIn()
    } catch (error) {
      store.setState({ error: inWords(error instanceof Error ? error.message : String(error)) })
      return false
    }
  }

  async function openSession(session: Session, email: string) {
    await saveSession(session, email.trim().toLowerCase())
    store.setState(session)
    await store.getState().refreshUser()
    return true
  }

  return {
    login: (email, password, { registrationPhoneE164 } = {}) =>
      attempt(async () => {
        const { response, data } = await mobileFetchJson(`${API_URL}/api/mobile/v1/auth/login`, {
          method: 'POST',
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify({ email, password }),
        })
        if (!response.ok) throw new Error(firstText(data, 'error') ?? LOGIN_FAILED)
        const answer = asRecord(data)
        const token = normalizeToken(answer.token)
        if (!token) throw new Error('Nie otrzymano poprawnego tokena logowania')
        const user = mergePhoneIntoUser(await identify(token, answer.user), registrationPhoneE164)
        return openSession({ token, user }, email)
      }, signInMessage),

    register: (email, password, firstName, lastName, phone, role, agencyName = null) =>
      attempt(async () => {
        const number = normalizePhoneE164(phone) ?? phone.trim()
        const companyName = (role === 'AGENT' && agencyName?.trim()) || undefined
        const { response, data } = await callService('/api/register', {
          method: 'POST',
          body: {
            email,
            password,
            name: `${firstName} ${lastName}`,
            phone: number,
            contactPhone: number,
            role,
            companyName,
          },
        }).catch(() => {
          throw new Error(NO_CONNECTION)
        })
        // A success without JSON comes from somebody else, such as the log-in page of a public network.
        if (!response.ok || data === null) throw new Error(firstText(data, 'error') ?? 'Błąd rejestracji')
        return true
      }),

    loginWithPasskey: email =>
      attempt(async () => {
        const address = email?.trim().toLowerCase() || (await readLastLoginEmail())
        const answer = await PasskeyService.login(address || null)
        if (!answer?.token) return false
        const token = normalizeToken(answer.token)
        if (!token) throw new Error('Nie otrzymano poprawnego tokena passkey')
        const user = await identify(token, answer.user)
        // Before the session opens: the profile looks for this mark as soon as it is shown.
        await markPasskeyEnabledForUser(user.id)
        return openSession({ token, user }, address)
      }),
  }
}

/** The user of a sign-in answer; one that came without is asked for. */
async function identify(token: string, record: unknown): Promise<User> {
  const user = normalizeUser(record) ?? normalizeUser(await fetchUserRecord(token))
  if (!user) throw new Error(LOGIN_FAILED)
  return hydrateWithLocalFlags(user)
}

/** Writes everything in one go, so that two sign-ins at the same time never leave one's token with the other's user. */
const saveSession = ({ token, user }: Session, email: string) =>
  Promise.all([
    secureStorage.set(TOKEN_KEY, token),
    storage.setMany({ [USER_KEY]: JSON.stringify(user), ...(email && { [LAST_LOGIN_EMAIL_KEY]: email }) }),
  ])
