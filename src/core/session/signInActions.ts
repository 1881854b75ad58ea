import { storage } from '@/platform/storage'

import { isUnanswered, request } from '../api'
import { t } from '../i18n'
import { LAST_LOGIN_EMAIL_KEY, markPasskeyEnabledForUser, PasskeyService, readLastLoginEmail } from '../passkeys'
import { loadPhoneRules } from '../phone'
import { asRecord } from '../read'
import { hydrateWithLocalFlags, normalizeUser, type User, withFormattedPhone } from '../user'
import { fetchUserRecord, isSessionUser, type Session, USER_KEY } from './currentUser'
import { FAVORITES_STORAGE_KEY } from './profileActions'
import { signInText } from './signInText'
import { normalizeToken, saveToken } from './token'
import { type SessionStore, type SignInActions } from './types'
import { createUserCheck } from './userChanges'

/** Result of a sign-in. `error` is null if the user cancelled. */
type Outcome = { session: Session; email: string } | { error: string | null }

export function signInActions(store: SessionStore): SignInActions {
  const fail = (error: string | null) => {
    store.setState({ error })
    return false
  }

  /**
   * Opens the session that `ask` returns, if it is still wanted. If a user has signed in or out meanwhile, the response
   * is dropped, too: otherwise a user who has just signed out would be signed in again, or replace another user.
   */
  async function signIn(ask: (isDropped: () => boolean) => Promise<Outcome>, isWanted = () => true): Promise<boolean> {
    store.setState({ error: null })
    const hasUserChanged = createUserCheck()
    const isDropped = () => hasUserChanged() || !isWanted()
    const outcome = await ask(isDropped)
    if (isDropped()) return false
    if ('error' in outcome) return fail(outcome.error)
    const { session, email } = outcome
    if (!isSessionUser(store, session)) {
      // The new user must inherit neither the last one's favorites, nor the radar's state, nor text in an open sheet.
      void storage.remove(FAVORITES_STORAGE_KEY)
      if (store.getState().user) await store.getState().logout()
    }
    store.setState(session)
    await saveSession(session, email.trim().toLowerCase())
    await store.getState().refreshUser()
    return true
  }

  return {
    login: (email, password, { registrationPhoneE164 } = {}) =>
      signIn(async () => {
        const answer = await request('/api/mobile/v1/auth/login', {
          method: 'POST',
          body: { email, password },
          hasRetries: true,
        })
        if (!answer.ok) return { error: signInText(answer) }
        const { token: givenToken, user: record } = asRecord(answer.value)
        const token = normalizeToken(givenToken)
        if (!token) return { error: t('auth.noToken') }
        const user = await identify(token, record)
        if (!user) return { error: t('auth.loginErrorTitle') }
        const phoneRules = registrationPhoneE164 ? await loadPhoneRules() : null
        return { session: { token, user: phoneRules?.mergePhoneIntoUser(user, registrationPhoneE164) ?? user }, email }
      }),

    register: async (email, password, firstName, lastName, phone, role, agencyName = null) => {
      store.setState({ error: null })
      const phoneRules = await loadPhoneRules()
      const number = phoneRules?.normalizePhoneE164(phone) ?? phone.trim()
      const companyName = (role === 'AGENT' && agencyName?.trim()) || undefined
      const name = `${firstName} ${lastName}`
      const answer = await request('/api/register', {
        method: 'POST',
        body: { email, password, name, phone: number, contactPhone: number, role, companyName },
        read: data => data,
      })
      if (answer.ok) return true
      return fail(isUnanswered(answer) ? t('auth.refusals.noConnection') : (answer.text ?? t('auth.registerFailed')))
    },

    loginWithPasskey: (email, isWanted) =>
      signIn(async isDropped => {
        const address = email?.trim().toLowerCase() || (await readLastLoginEmail())
        const answer = await PasskeyService.login(address || null, isDropped)
        if (!answer?.token) return { error: null }
        const token = normalizeToken(answer.token)
        if (!token) return { error: t('auth.noPasskeyToken') }
        const user = await identify(token, answer.user)
        if (!user) return { error: t('auth.loginErrorTitle') }
        // Before the session opens, because the profile reads this flag as soon as it is shown.
        await markPasskeyEnabledForUser(user.id)
        return { session: { token, user }, email: address }
      }, isWanted),
  }
}

/** Returns the user in the response to a sign-in, or fetches the user if there is none. */
async function identify(token: string, record: unknown): Promise<User | null> {
  const user = normalizeUser(record) ?? normalizeUser(await fetchUserRecord(token))
  return user && hydrateWithLocalFlags(await withFormattedPhone(user))
}

/** Browsers write at once and in this order: other tabs read the user as soon as the token changes. */
const saveSession = ({ token, user }: Session, email: string) =>
  Promise.all([
    storage.setMany({ [USER_KEY]: JSON.stringify(user), ...(email && { [LAST_LOGIN_EMAIL_KEY]: email }) }),
    saveToken(token),
  ])
