import { storage } from '@/platform/storage'

import { callService } from '../api'
import { passkeyFlagKey, PasskeyService } from '../passkeys'
import { normalizePhoneE164, parseInternationalPhone } from '../phone'
import { asRecord, firstText } from '../read'
import { persistLocalPhoneVerified } from '../user'
import { acceptAnswer, currentSession, holdUser, isHeld } from './heldUser'
import { NO_SESSION, refuse, submit } from './submit'
import { type ProfileActions, type SessionStore } from './types'

const ME = '/api/mobile/v1/user/me'

/** The user's favourite listings. */
export const FAVORITES_STORAGE_KEY = '@brontavi_favorites'

const deletionRefusals: Record<number, string | undefined> = {
  400: 'Brakuje hasła lub nieprawidłowe żądanie.',
  401: 'Nieprawidłowe hasło albo sesja wygasła. Zaloguj się ponownie.',
  403: 'To konto nie ma hasła w systemie (np. tylko Passkey) albo jest kontem administratora — ustaw hasło albo skontaktuj się z pomocą Brontavi.',
  404: 'Usuwanie konta jest niedostępne. Skontaktuj się z pomocą Brontavi.',
  429: 'Zbyt wiele prób. Spróbuj ponownie za chwilę.',
  501: 'Usuwanie konta jest niedostępne. Skontaktuj się z pomocą Brontavi.',
}

export const profileActions = (store: SessionStore): ProfileActions => ({
  updateAvatar: async picture => {
    const session = currentSession(store)
    const avatar = picture.trim()
    if (!session || !avatar) return
    const { user, token } = session
    await holdUser(store, { ...user, avatar, image: avatar })
    const isOnServer = /^(https?:\/\/|\/api\/)/i.test(avatar) || avatar.startsWith('/uploads/')
    if (isOnServer) return
    const body = { image: avatar, userId: user.id }
    await callService('/api/mobile/v1/user/avatar', { method: 'POST', token, body }).catch(() => {})
  },

  updateProfileBasics: async ({ firstName, lastName, phone }) => {
    const session = currentSession(store)
    if (!session) return refuse(NO_SESSION)
    const { user } = session
    const body: Record<string, string> = {}
    if (firstName !== undefined && lastName !== undefined) {
      const [first, last] = [firstName.trim(), lastName.trim()]
      Object.assign(body, { firstName: first, lastName: last, name: `${first} ${last}`.trim() })
    }
    if (phone !== undefined) {
      if (user.isVerifiedPhone) return refuse('Zweryfikowanego numeru telefonu nie można zmienić w aplikacji.')
      const number = parseInternationalPhone(phone)
      if (!number) return refuse('Podaj prawidłowy numer telefonu (z kodem kraju).')
      if (!number.isAllowed) return refuse('Ten kraj nie jest dostępny przy numerze telefonu w aplikacji.')
      Object.assign(body, { phone: number.e164, contactPhone: number.e164 })
    }
    if (Object.keys(body).length === 0) return refuse('Brak zmian do zapisu.')

    const { result, data } = await submit(
      session,
      [
        { method: 'PATCH', path: ME, body },
        { method: 'PATCH', path: '/api/mobile/v1/user/profile', body },
        { method: 'PUT', path: ME, body },
      ],
      { refused: status => `Serwer odrzucił zapis (${status}).` },
    )
    if (!result.ok) return result
    const isNewPhone = body.phone !== undefined && body.phone !== normalizePhoneE164(user.phone)
    if (isNewPhone) await persistLocalPhoneVerified(user.id, false)
    await acceptAnswer(store, session, data)
    return result
  },

  deleteAccount: async password => {
    const session = currentSession(store)
    if (!session) return refuse(NO_SESSION)
    if (!password.trim()) return refuse('Hasło jest wymagane.')
    const { token, user } = session
    const { result, data } = await submit(session, [{ method: 'DELETE', path: ME, body: { password } }], {
      refused: status => deletionRefusals[status] ?? `Serwer odrzucił żądanie (${status}).`,
    })
    if (!result.ok) return result
    if (asRecord(data).success === false) {
      return refuse(firstText(data, 'error', 'message') ?? 'Operacja nie powiodła się.')
    }

    // Nobody waits for this one: the account is gone, and the walk through its paths may take long.
    void PasskeyService.revoke(token, String(user.id)).catch(() => {})
    await storage.remove(passkeyFlagKey(user.id))
    if (isHeld(store, session)) await Promise.all([storage.remove(FAVORITES_STORAGE_KEY), store.getState().logout()])
    return result
  },
})
