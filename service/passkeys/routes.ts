/*
 * Registers, verifies, lists and removes passkeys, with each operation reachable under the paths
 * of two API families that share one handler. Registration and sign-in both take two requests: the
 * start stores a challenge as a ceremony, and the finish closes that ceremony, lets the WebAuthn
 * library check the device's answer against the challenge, and then writes to the database. A
 * sign-in finds its ceremony by session id, because the account isn't known yet, while a
 * registration finds it by the signed-in user. The passkeys table is the state that all the
 * handlers share.
 */
import {
  type AuthenticationResponseJSON,
  type RegistrationResponseJSON,
  generateAuthenticationOptions,
  generateRegistrationOptions,
  verifyAuthenticationResponse,
  verifyRegistrationResponse,
} from '@simplewebauthn/server'

import { readText } from '@/core/read'

import { findUser, findUserByEmail, ownAccount } from '../accounts/store'
import { signIn } from '../accounts/tokens'
import { type Db } from '../lib/database'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { networkOf } from '../lib/network'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { email, isRecord, nullable, read, text } from '../lib/validation'
import { androidOrigins } from './appLinks'
import { closeCeremony, closeRegistration, openCeremony } from './ceremonies'

/**
 * A row as the passkeys table holds it: `transports` is still JSON text, and `createdAt` is a
 * clock reading that is formatted only when listed.
 */
interface Passkey {
  id: number
  userId: number
  credentialId: string
  publicKey: Uint8Array<ArrayBuffer>
  counter: number
  transports: string
  createdAt: number
}

// These texts mustn't contain "409", "timeout" or "abort": the app would take them for other errors.
const notRegistered = () =>
  new HttpError(404, 'To konto nie ma klucza Passkey.', { error_code: 'PASSKEY_NOT_REGISTERED' })
/**
 * One reply covers a spent session, an unknown credential and a failed check, so the caller can't
 * tell them apart.
 */
const notAccepted = () => httpErrors.badRequest('Klucz Passkey nie został przyjęty. Spróbuj ponownie.')

export const passkeyRoutes: Routes = (route, { db, clock, settings }) => {
  // Configured origins replace the request's own origin, which counts only when the list is empty.
  // The Android origins are added in both cases.
  const expected = (challenge: string, origin: string) => ({
    expectedChallenge: challenge,
    expectedOrigin: [...(settings.rpOrigins.length > 0 ? settings.rpOrigins : [origin]), ...androidOrigins(settings)],
    expectedRPID: settings.rpId,
  })

  route.async('open', ['POST /api/mobile/v1/passkeys/auth-options', 'POST /api/passkey/login/start'], async call => {
    const { email: address } = read(call.body, { email: nullable(email) })
    const user = address ? findUserByEmail(db, address) : undefined
    const passkeys = user ? passkeysOf(db, user.id) : []
    // An unknown email and an account without passkeys get the same 404. With no email the check
    // is skipped and `allowCredentials` stays undefined, which lets the device offer whichever
    // passkey it holds for this site.
    if (address && passkeys.length === 0) throw notRegistered()
    const publicKey = await generateAuthenticationOptions({
      rpID: settings.rpId,
      userVerification: 'required',
      allowCredentials: address ? mapSafely('passkey', passkeys, asDescriptor) : undefined,
    })
    // The null user marks a sign-in: who it is comes out when a credential is presented.
    return { sessionId: openCeremony(db, publicKey.challenge, null, clock.now()), publicKey }
  })

  route.async('open', ['POST /api/passkey/login/finish', 'POST /api/mobile/v1/passkeys/auth-verify'], async call => {
    const { sessionId, id } = read(call.body, { sessionId: text(), id: text() })
    // Closing comes before the credential is looked up or checked, so an attempt that fails
    // further down has already spent its challenge and needs a new start.
    const challenge = closeCeremony(db, sessionId, clock.now())
    const passkey = findPasskey(db, id)
    if (!challenge || !passkey) throw notAccepted()
    const { credentialId, publicKey, counter } = passkey
    // The library throws on a wrong challenge, origin or counter but reports a bad signature as
    // `verified: false`. The catch and the check below turn both into the same 400.
    const { verified, authenticationInfo } = await verifyAuthenticationResponse({
      ...expected(challenge, call.origin),
      response: call.body as unknown as AuthenticationResponseJSON,
      credential: { id: credentialId, publicKey: new Uint8Array(publicKey), counter },
    }).catch(() => {
      throw notAccepted()
    })
    const user = findUser(db, passkey.userId)
    if (!verified || !user) throw notAccepted()
    // The block is revealed only after the key has been proven, so a stranger can't learn of it by
    // sending a credential id.
    if (user.isSuspended) throw new HttpError(403, 'Konto jest zablokowane.', { error_code: 'ACCOUNT_BLOCKED' })
    // The next sign-in is compared with this value. After a stored 5, an answer that counts 5 or
    // less is refused; authenticators that stay at 0 are accepted.
    db.update('passkeys', passkey.id, { counter: authenticationInfo.newCounter })
    return { token: signIn(db, user.id, clock.now(), networkOf(call.request)), user: ownAccount(user) }
  })

  const startPaths = ['POST /api/passkey/register/start', 'POST /api/mobile/v1/passkeys/register-options']
  route.async('user', startPaths, async ({ user }) => {
    // The account comes from the token, not from the body. Excluding its present passkeys keeps a
    // device from making a second one for the same account, and the resident key is what makes a
    // sign-in without an email possible.
    const publicKey = await generateRegistrationOptions({
      rpName: 'Brontavi',
      rpID: settings.rpId,
      userID: new TextEncoder().encode(String(user.id)),
      userName: user.email,
      userDisplayName: user.name,
      excludeCredentials: mapSafely('passkey', passkeysOf(db, user.id), asDescriptor),
      authenticatorSelection: { residentKey: 'required', userVerification: 'required' },
    })
    // No session id is returned, since the finish looks the ceremony up by this user id.
    openCeremony(db, publicKey.challenge, user.id, clock.now())
    return { publicKey }
  })

  const finishPaths = ['POST /api/passkey/register/finish', 'POST /api/mobile/v1/passkeys/register-verify']
  route.async('user', finishPaths, async ({ user, body, origin }) => {
    if (!isRecord(body.credential)) throw notAccepted()
    // A retry after a lost response, perhaps to the other path.
    if (findPasskey(db, readText(body.credential.id))?.userId === user.id) return {}
    // The retry check has to stay above this line: the first request closed the ceremony, so a
    // repeat would find no challenge and fail although the passkey was saved.
    const challenge = closeRegistration(db, user.id, clock.now())
    if (!challenge) throw notAccepted()
    const { verified, registrationInfo } = await verifyRegistrationResponse({
      ...expected(challenge, origin),
      response: body.credential as unknown as RegistrationResponseJSON,
    }).catch(() => {
      throw notAccepted()
    })
    if (!verified) throw notAccepted()
    const { id, publicKey, counter, transports } = registrationInfo.credential
    // The user's own credential returned early above, so a match here belongs to another account.
    // Without this check the insert would break the UNIQUE rule on `credentialId`.
    if (findPasskey(db, id)) throw notAccepted()
    db.insert('passkeys', {
      userId: user.id,
      credentialId: id,
      publicKey,
      counter,
      transports: JSON.stringify(transports ?? []),
      createdAt: clock.now(),
    })
    return {}
  })

  route('user', ['GET /api/mobile/v1/passkeys', 'GET /api/mobile/v1/passkeys/list'], ({ user }) => ({
    passkeys: mapSafely('passkey', passkeysOf(db, user.id), ({ id, createdAt }) => ({ id, createdAt: iso(createdAt) })),
  }))

  route('user', ['GET /api/mobile/v1/passkeys/status', 'GET /api/passkey/status'], ({ user, query }) => ({
    hasPasskey: passkeysOf(db, Number(query.userId || user.id)).length > 0,
  }))

  const removalPaths = [
    'POST /api/passkey/revoke',
    'POST /api/passkey/register/revoke',
    'POST /api/passkey/delete',
    'POST /api/mobile/v1/passkeys/revoke',
    'POST /api/mobile/v1/passkeys/unregister',
    'POST /api/mobile/v1/passkeys/remove',
    'DELETE /api/mobile/v1/passkeys/remove',
    'DELETE /api/mobile/v1/passkeys',
  ]
  // Removes all the account's passkeys at once, whatever the body names. A repeated call succeeds
  // with `removed: 0`.
  route('user', removalPaths, ({ user }) => ({ removed: db.run('DELETE FROM passkeys WHERE userId = ?', user.id) }))
}

const findPasskey = (db: Db, credentialId: string) =>
  db.one<Passkey>('SELECT * FROM passkeys WHERE credentialId = ?', credentialId)

const passkeysOf = (db: Db, userId: number) => db.all<Passkey>('SELECT * FROM passkeys WHERE userId = ?', userId)

/**
 * JSON.parse throws on a damaged row, and both callers run this through `mapSafely`.
 */
const asDescriptor = ({ credentialId, transports }: Passkey) => ({
  id: credentialId,
  transports: JSON.parse(transports),
})
