import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { isUnanswered, mayBeDone, request } from '../api'
import { t } from '../i18n'
import { LAST_LOGIN_EMAIL_KEY, markPasskeyEnabledForUser, PasskeyService, readLastLoginEmail } from '../passkeys'
import { loadPhoneRules } from '../phone'
import { asRecord } from '../read'
import { hydrateWithLocalFlags, normalizeUser, type User, withShownPhone } from '../user'
import { fetchUserRecord, type Session, USER_KEY } from './heldUser'
import { signInText } from './signInText'
import { normalizeToken, TOKEN_KEY } from './token'
import { type SessionStore, type SignInActions } from './types'

export function signInActions(store: SessionStore): SignInActions {
  const fail = (error: string) => {
    store.setState({ error })
    return false
  }

  async function openSession(session: Session, email: string) {
    await saveSession(session, email.trim().toLowerCase())
    store.setState(session)
    await store.getState().refreshUser()
    return true
  }

  return {
    login: async (email, password, { registrationPhoneE164 } = {}) => {
      store.setState({ error: null })
      const answer = await request('/api/mobile/v1/auth/login', {
        method: 'POST',
        body: { email, password },
        isPatient: true,
      })
      if (!answer.ok) return fail(signInText(answer))
      const { token: givenToken, user: record } = asRecord(answer.value)
      const token = normalizeToken(givenToken)
      if (!token) return fail(t('auth.noToken'))
      const user = await identify(token, record)
      if (!user) return fail(t('auth.loginErrorTitle'))
      const phoneRules = registrationPhoneE164 ? await loadPhoneRules() : null
      return openSession({ token, user: phoneRules?.mergePhoneIntoUser(user, registrationPhoneE164) ?? user }, email)
    },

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
      const isLost = !answer.ok && mayBeDone(answer)
      store.setState({ unansweredEmail: isLost ? email : null })
      if (answer.ok) return true
      return fail(isUnanswered(answer) ? t('auth.refusals.noConnection') : (answer.text ?? t('auth.registerFailed')))
    },

    loginWithPasskey: async email => {
      store.setState({ error: null })
      const address = email?.trim().toLowerCase() || (await readLastLoginEmail())
      const answer = await PasskeyService.login(address || null)
      if (!answer?.token) return false
      const token = normalizeToken(answer.token)
      if (!token) return fail(t('auth.noPasskeyToken'))
      const user = await identify(token, answer.user)
      if (!user) return fail(t('auth.loginErrorTitle'))
      // Before the session opens: the profile looks for this mark as soon as it is shown.
      await markPasskeyEnabledForUser(user.id)
      return openSession({ token, user }, address)
    },
  }
}

/** The user of a sign-in answer; one that came without is asked for. */
async function identify(token: string, record: unknown): Promise<User | null> {
  const user = normalizeUser(record) ?? normalizeUser(await fetchUserRecord(token))
  return user && hydrateWithLocalFlags(await withShownPhone(user))
}

/**
 * Writes everything in one go, so that two sign-ins at the same time never leave one's token with the other's user. The
 * token comes last: other windows of the browser look for its user as soon as they see it.
 */
const saveSession = ({ token, user }: Session, email: string) =>
  Promise.all([
    storage.setMany({ [USER_KEY]: JSON.stringify(user), ...(email && { [LAST_LOGIN_EMAIL_KEY]: email }) }),
    secureStorage.set(TOKEN_KEY, token),
  ])
