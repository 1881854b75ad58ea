import { passkeys } from '@/platform/passkeys'

import { type Failure, type Result } from '../api'
import { type DialogOptions, showDialog } from '../dialog'
import { type JsonRecord } from '../read'
import { normalizeToken } from '../session/token'
import { createUserCheck } from '../session/userChanges'
import { readDeviceRefusal, registrationAlert, signInAlert, unsupported } from './failures'
import { registerPasskey } from './registration'
import { confirmPasskeyRemoved, fetchHasPasskey, revoke } from './removal'
import { signInWithPasskey } from './signIn'

export {
  clearPasskeyLocalForUser,
  LAST_LOGIN_EMAIL_KEY,
  markPasskeyEnabledForUser,
  passkeyFlagKey,
  readLastLoginEmail,
  shouldAutoPromptPasskeyOnLaunch,
} from './localFlags'

type IsDropped = () => boolean

/**
 * `register` and `login` show an alert after a failure, unless the user has cancelled. Once `isDropped` returns true, by
 * default after a sign-in or sign-out, they neither open the device's dialog nor show an alert.
 */
export const PasskeyService = {
  /** True if the passkey was created and the service accepted it. */
  register: async (token: string | null, userId: string, email: string): Promise<boolean> => {
    const ceremony = (isDropped: IsDropped) => registerPasskey(normalizeToken(token), userId, email, isDropped)
    return (await runCeremony('Register', ceremony, registrationAlert)) ?? false
  },

  /** Returns the service's response with `token` and `user`, or null. */
  login: (email: string | null, isDropped?: IsDropped): Promise<JsonRecord | null> => {
    const account = email?.trim() || null
    const ceremony = (isDropped: IsDropped) => signInWithPasskey(account, isDropped)
    return runCeremony('Login', ceremony, failure => signInAlert(failure, account), isDropped)
  },

  fetchHasPasskey,
  confirmPasskeyRemoved,
  revoke,
}

async function runCeremony<Value>(
  name: 'Register' | 'Login',
  ceremony: (isDropped: IsDropped) => Promise<Result<Value>>,
  toAlert: (failure: Failure) => DialogOptions,
  isDropped = createUserCheck(),
): Promise<Value | null> {
  if (!(await passkeys.isSupported().catch(() => false))) {
    void showDialog(unsupported())
    return null
  }
  const result = await ceremony(isDropped).catch(readDeviceRefusal)
  if (result.ok) return result.value
  const { kind, status, code, text } = result
  if (code === 'cancelled' || isDropped()) return null
  console.warn(`[Passkey] ${name} failed:`, text, JSON.stringify({ kind, status, code }))
  void showDialog(toAlert(result))
  return null
}
