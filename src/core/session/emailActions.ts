/*
 * Changes and confirms the user's email address through codes that the service sends. Each action
 * takes the session, checks its input on the device and then offers requestAccountChange several
 * addresses for the same operation. An accepted code, or a refusal saying that the address is
 * already verified, is remembered on this device and then brought into the store. Since the user
 * may change during a request, both ways compare the signed-in user with the session first.
 */
import { type Endpoint, type Failure } from '../api'
import { persistLocalEmailVerified, withEmailVerified } from '../user'
import { describeFailure, refuse, requestAccountChange } from './accountCall'
import { applyUserResponse, getSession, isSessionUser, persistUser, type Session } from './currentUser'
import { type EmailActions, type SessionStore } from './types'

const ME = '/api/mobile/v1/user/me'
const AUTH = '/api/mobile/v1/auth'
const MIN_CODE_LENGTH = 4

const post = (path: string, body: Record<string, string>): Endpoint => ({ method: 'POST', path, body })

/**
 * Gives "" for a user without an address, which the check for "@" then refuses.
 */
const emailOf = ({ user }: Session) => (user.email ?? '').trim().toLowerCase()

// Only "already verified" counts: refusals of a wrong code speak of verification, too.
const alreadyConfirmed = [
  /already[\s_-]+(been\s+)?(verified|confirmed)|już\s+(jest\s+|został[aoy]?\s+)?(potwierdzon|zweryfikowan)/i,
  /(mail|address|account|adres|konto)\s+(is|has\s+been|jest|został[ao]?)\s+(verified|confirmed|potwierdzon|zweryfikowan)/i,
]

/**
 * The phrase may be in the code or in the text, so both are searched. Other statuses don't count,
 * whatever they say.
 */
const isDoneAlready = ({ status, code, text }: Failure) =>
  status === 400 && alreadyConfirmed.some(phrase => phrase.test(`${code} ${text}`))

export function emailActions(store: SessionStore): EmailActions {
  /** The service has accepted a code: this device remembers the address as confirmed. */
  async function acceptConfirmation(session: Session, answer: unknown) {
    if (!isSessionUser(store, session)) return
    // Has to be saved before the response is applied: mergeUserRecord adds this device's flags to
    // the user, and would miss one that is written later.
    await persistLocalEmailVerified(session.user.id, true)
    await applyUserResponse(store, session, answer)
  }

  // For refusals, which bring no user record: marks the present user as verified, then refetches.
  async function markConfirmed(session: Session) {
    // Takes the user from the store, not from the session, so that changes made during the request
    // aren't overwritten.
    const { user } = store.getState()
    if (!user || !isSessionUser(store, session)) return
    await Promise.all([persistLocalEmailVerified(user.id, true), persistUser(store, withEmailVerified(user))])
    await store.getState().refreshUser()
  }

  return {
    requestProfileEmailChange: async address => {
      const session = getSession(store)
      if (!session) return refuse('account.noSession')
      const newEmail = address.trim().toLowerCase()
      if (!newEmail.includes('@')) return refuse('account.email.needsValid')
      // Passes no isDone, because the user's record doesn't show whether a code was sent. A lost
      // response therefore stays a failure.
      const answer = await requestAccountChange(session, [
        post(`${ME}/email-change/request`, { newEmail }),
        post(`${ME}/email-change`, { action: 'request', newEmail }),
        post(`${AUTH}/change-email`, { email: newEmail }),
      ])
      return answer.ok
        ? { ok: true }
        : describeFailure(answer, 'account.email.requestRefused', 'account.email.noChangeRequest')
    },

    confirmProfileEmailChange: async (address, typedCode) => {
      const session = getSession(store)
      if (!session) return refuse('account.noSession')
      const newEmail = address.trim().toLowerCase()
      const code = typedCode.trim()
      if (!newEmail.includes('@') || code.length < MIN_CODE_LENGTH) return refuse('account.email.needsBoth')
      const addresses = [
        post(`${ME}/email-change/confirm`, { newEmail, code }),
        post(`${ME}/email-change`, { action: 'confirm', newEmail, code }),
        post(`${AUTH}/change-email/verify`, { email: newEmail, code }),
      ]
      // If the response is lost, finding the new address in the user's record proves the change.
      // newEmail is in lower case already, so only the other side needs converting.
      const answer = await requestAccountChange(session, addresses, ({ email }) => email?.toLowerCase() === newEmail)
      if (!answer.ok) {
        return describeFailure(answer, 'account.email.confirmationRefused', 'account.email.noChangeConfirmation')
      }
      // After a lost response, the value holds the record that was just fetched, in the same form
      // as a direct reply.
      await acceptConfirmation(session, answer.value)
      return { ok: true }
    },

    sendCurrentEmailVerification: async () => {
      const session = getSession(store)
      if (!session) return refuse('account.noSession')
      const email = emailOf(session)
      if (!email.includes('@')) return refuse('account.email.missing')
      const answer = await requestAccountChange(session, [
        post(`${ME}/email-verify/send`, {}),
        post(`${ME}/email-verify`, { action: 'send' }),
        post(`${AUTH}/email/verify/send`, { email }),
        post('/api/auth/email/verify/send', { email }),
      ])
      if (answer.ok) return { ok: true }
      // Only a refusal for another reason is a plain failure. "Already verified" goes on to update
      // the user.
      if (!isDoneAlready(answer))
        return describeFailure(answer, 'account.email.codeRefused', 'account.email.noCodeRequest')
      await markConfirmed(session)
      // Not ok, since no code is on its way; the extra field says that none is needed.
      return { ...refuse('account.email.alreadyConfirmed'), alreadyVerified: true }
    },

    confirmCurrentEmailVerification: async typedCode => {
      const session = getSession(store)
      if (!session) return refuse('account.noSession')
      const code = typedCode.trim()
      if (code.length < MIN_CODE_LENGTH) return refuse('account.email.needsCode')
      const addresses = [
        post(`${ME}/email-verify/confirm`, { code }),
        post(`${ME}/email-verify`, { action: 'confirm', code }),
        post(`${AUTH}/email/verify/confirm`, { code }),
        post('/api/auth/email/verify/confirm', { code, email: emailOf(session) }),
      ]
      // Here the lookup after a lost response relies on the service's own mark, as the address
      // stays the same.
      const answer = await requestAccountChange(session, addresses, ({ isEmailVerified }) => isEmailVerified)
      // An accepted code may bring a user record, which is merged. The refusal "already verified"
      // has none, so the user is marked here. Both end as a success.
      if (answer.ok) await acceptConfirmation(session, answer.value)
      else if (isDoneAlready(answer)) await markConfirmed(session)
      else return describeFailure(answer, 'account.email.confirmationRefused', 'account.email.noConfirmation')
      return { ok: true }
    },
  }
}
