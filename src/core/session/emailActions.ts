import { type Candidate } from '../api'
import { persistLocalEmailVerified, withEmailVerified } from '../user'
import { acceptAnswer, currentSession, holdUser, isHeld, type Session } from './heldUser'
import { NO_SESSION, refuse, submit } from './submit'
import { type EmailActions, type SessionStore } from './types'

const ME = '/api/mobile/v1/user/me'
const AUTH = '/api/mobile/v1/auth'
const MIN_CODE_LENGTH = 4

const post = (path: string, body: Record<string, string>): Candidate => ({ method: 'POST', path, body })

const refusedConfirmation = (status: number) => `Serwer odrzucił potwierdzenie (${status}).`

// Refusals of a wrong code speak of verification too: only what is done already counts.
const alreadyConfirmed =
  /already[\s_-]+(been\s+)?(verified|confirmed)|już\s+(jest\s+|został[aoy]?\s+)?(potwierdzon|zweryfikowan)/i

export function emailActions(store: SessionStore): EmailActions {
  /** The service accepted a code: the address counts as confirmed on this device from now on. */
  async function acceptConfirmation(session: Session, answer: unknown) {
    if (!isHeld(store, session)) return
    await persistLocalEmailVerified(session.user.id, true)
    await acceptAnswer(store, session, answer)
  }

  async function markConfirmed(session: Session) {
    const { user } = store.getState()
    if (!user || !isHeld(store, session)) return
    await Promise.all([persistLocalEmailVerified(user.id, true), holdUser(store, withEmailVerified(user))])
    await store.getState().refreshUser()
  }

  return {
    requestProfileEmailChange: async address => {
      const session = currentSession(store)
      if (!session) return refuse(NO_SESSION)
      const newEmail = address.trim().toLowerCase()
      if (!newEmail.includes('@')) return refuse('Podaj poprawny adres e-mail.')
      const { result } = await submit(
        session,
        [
          post(`${ME}/email-change/request`, { newEmail }),
          post(`${ME}/email-change`, { action: 'request', newEmail }),
          post(`${AUTH}/change-email`, { email: newEmail }),
        ],
        {
          refused: status => `Serwer odrzucił żądanie (${status}).`,
          noEndpoint:
            'Wysłanie kodu nie powiodło się — backend musi udostępnić endpoint zmiany e-mail (np. POST /api/mobile/v1/user/me/email-change/request).',
        },
      )
      return result
    },

    confirmProfileEmailChange: async (address, typedCode) => {
      const session = currentSession(store)
      if (!session) return refuse(NO_SESSION)
      const newEmail = address.trim().toLowerCase()
      const code = typedCode.trim()
      if (!newEmail.includes('@') || code.length < MIN_CODE_LENGTH) {
        return refuse('Podaj nowy e-mail i kod z wiadomości.')
      }
      const { result, data } = await submit(
        session,
        [
          post(`${ME}/email-change/confirm`, { newEmail, code }),
          post(`${ME}/email-change`, { action: 'confirm', newEmail, code }),
          post(`${AUTH}/change-email/verify`, { email: newEmail, code }),
        ],
        {
          refused: refusedConfirmation,
          noEndpoint:
            'Potwierdzenie nie powiodło się — potrzebny jest endpoint (np. POST /api/mobile/v1/user/me/email-change/confirm).',
        },
      )
      if (result.ok) await acceptConfirmation(session, data)
      return result
    },

    sendCurrentEmailVerification: async () => {
      const session = currentSession(store)
      if (!session) return refuse(NO_SESSION)
      const email = emailOf(session)
      if (!email.includes('@')) return refuse('Brak adresu e-mail w profilu.')
      const { result, status } = await submit(
        session,
        [
          post(`${ME}/email-verify/send`, {}),
          post(`${ME}/email-verify`, { action: 'send' }),
          post(`${AUTH}/email/verify/send`, { email }),
          post('/api/auth/email/verify/send', { email }),
        ],
        {
          refused: code => `Serwer odrzucił wysyłkę kodu (${code}).`,
          noEndpoint:
            'Brak endpointu na backendzie (np. POST /api/mobile/v1/user/me/email-verify/send). Patrz: deploy/BACKEND_AGENT_PROFILE_EDIT_API.',
        },
      )
      if (result.ok || status !== 400 || !alreadyConfirmed.test(result.error)) return result
      await markConfirmed(session)
      return { ok: false, error: 'E-mail jest już potwierdzony.', alreadyVerified: true }
    },

    confirmCurrentEmailVerification: async typedCode => {
      const session = currentSession(store)
      if (!session) return refuse(NO_SESSION)
      const code = typedCode.trim()
      if (code.length < MIN_CODE_LENGTH) return refuse('Wpisz kod z wiadomości.')
      const { result, status, data } = await submit(
        session,
        [
          post(`${ME}/email-verify/confirm`, { code }),
          post(`${ME}/email-verify`, { action: 'confirm', code }),
          post(`${AUTH}/email/verify/confirm`, { code }),
          post('/api/auth/email/verify/confirm', { code, email: emailOf(session) }),
        ],
        {
          refused: refusedConfirmation,
          noEndpoint:
            'Brak endpointu na backendzie (np. POST /api/mobile/v1/user/me/email-verify/confirm). Patrz: deploy/BACKEND_AGENT_PROFILE_EDIT_API.',
        },
      )
      if (result.ok) {
        await acceptConfirmation(session, data)
        return result
      }
      if (status !== 400 || !alreadyConfirmed.test(result.error)) return result
      await markConfirmed(session)
      return { ok: true }
    },
  }
}

const emailOf = ({ user }: Session) => (user.email ?? '').trim().toLowerCase()
