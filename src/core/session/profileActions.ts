/*
 * Changes the signed-in user's own picture, name, phone or whole account, on the server and in the
 * store. Every action starts by taking the session from the store, and what it does later refers
 * to that one, even if someone else signs in while a request is running. Name, phone and deletion
 * report their outcome as a result with a reason for a refusal; the picture reports nothing.
 */
import { storage } from '@/platform/storage'

import { type Endpoint, request } from '../api'
import { memberKey } from '../i18n'
import { passkeyFlagKey, PasskeyService } from '../passkeys'
import { loadPhoneRules } from '../phone'
import { persistLocalPhoneVerified, type User } from '../user'
import { describeFailure, refuse, requestAccountChange } from './accountCall'
import { applyUserResponse, getSession, isAccountGone, isSessionUser, persistUser } from './currentUser'
import { type ProfileActions, type SessionStore } from './types'

const ME = '/api/mobile/v1/user/me'

/** The user's favorite listings. */
export const FAVORITES_STORAGE_KEY = '@brontavi_favorites'

/** The body may contain the whole picture. */
const AVATAR_TIMEOUT_MS = 120_000

export const profileActions = (store: SessionStore): ProfileActions => ({
  updateAvatar: async picture => {
    const session = getSession(store)
    const avatar = picture.trim()
    if (!session || !avatar) return
    const { user, token } = session
    await persistUser(store, { ...user, avatar, image: avatar })
    const isOnServer = /^(https?:\/\/|\/api\/)/i.test(avatar) || avatar.startsWith('/uploads/')
    if (isOnServer) return
    const body = { image: avatar, userId: user.id }
    await request('/api/mobile/v1/user/avatar', { method: 'POST', token, body, timeoutMs: AVATAR_TIMEOUT_MS })
  },

  updateProfileBasics: async ({ firstName, lastName, phone }) => {
    const session = getSession(store)
    if (!session) return refuse('account.noSession')
    const { user } = session
    const body: Record<string, string> = {}
    // The name changes only as a pair. "Anna" and "" give the name "Anna", but a first name
    // without a last name adds nothing to the body, and with no phone either the call ends in
    // `account.noChanges`.
    if (firstName !== undefined && lastName !== undefined) {
      const [first, last] = [firstName.trim(), lastName.trim()]
      Object.assign(body, { firstName: first, lastName: last, name: `${first} ${last}`.trim() })
    }
    let isNewPhone = false
    if (phone !== undefined) {
      // Each refusal over the phone comes before the request, so a name given in the same call
      // isn't saved either.
      if (user.isVerifiedPhone) return refuse('account.phone.locked')
      const rules = await loadPhoneRules()
      if (!rules) return refuse('account.offline')
      const number = rules.parseInternationalPhone(phone)
      if (!number) return refuse('account.phone.needsCountryCode')
      if (!number.isAllowed) return refuse('account.phone.foreign')
      // Both sides are compared in normalized form, so the same number typed with other spacing
      // doesn't count as new and keeps its verification.
      isNewPhone = number.e164 !== rules.normalizePhoneE164(user.phone)
      Object.assign(body, { phone: number.e164, contactPhone: number.e164 })
    }
    if (Object.keys(body).length === 0) return refuse('account.noChanges')

    const addresses: Endpoint[] = [
      { method: 'PATCH', path: ME, body },
      { method: 'PATCH', path: '/api/mobile/v1/user/profile', body },
      { method: 'PUT', path: ME, body },
    ]
    // A field that wasn't sent is compared with itself and so counts as saved: with only a phone
    // in the body, the name can't make this false.
    const isSaved = ({ name, phone }: User) => (body.name ?? name) === name && (body.phone ?? phone) === phone
    const answer = await requestAccountChange(session, addresses, isSaved)
    if (!answer.ok) return describeFailure(answer, 'account.saveRefused')
    // Lowered only once the change is accepted: after a refusal the old number stays, and so does
    // its flag.
    if (isNewPhone) await persistLocalPhoneVerified(user.id, false)
    await applyUserResponse(store, session, answer.value)
    return { ok: true }
  },

  deleteAccount: async password => {
    const session = getSession(store)
    if (!session) return refuse('account.noSession')
    if (!password.trim()) return refuse('account.deletion.needsPassword')
    const { token, user } = session
    const answer = await requestAccountChange(session, [{ method: 'DELETE', path: ME, body: { password } }])
    // The account may be gone despite the failure, if a response got lost.
    if (!answer.ok && !(await isAccountGone(session))) {
      return describeFailure(answer, memberKey('account.deletion.refusals', String(answer.status)))
    }

    // Not awaited: the account is gone, and trying all endpoints may take long.
    void PasskeyService.revoke(token, String(user.id))
    await storage.remove(passkeyFlagKey(user.id))
    // Another user may have signed in during the deletion. The favorites and the session are
    // theirs then and must stay.
    if (isSessionUser(store, session))
      await Promise.all([storage.remove(FAVORITES_STORAGE_KEY), store.getState().logout()])
    return { ok: true }
  },
})
