import { passkeys } from '@/platform/passkeys'

import { showDialog } from '../dialog'
import { type JsonRecord } from '../read'
import { type Alert, isUserCancel, registrationAlert, signInAlert, unsupported } from './failures'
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

/** `register` and `login` never throw: they show an alert about what went wrong, unless the user cancelled. */
export const PasskeyService = {
  /** True when the passkey was made and the service accepted it. */
  register: async (token: string | null, userId: string, email: string): Promise<boolean> =>
    (await runCeremony('Register', () => registerPasskey(token, userId, email), registrationAlert)) ?? false,

  /** The service's answer with `token` and `user`, or null. */
  login: (email: string | null): Promise<JsonRecord | null> => {
    const account = email?.trim() || null
    return runCeremony(
      'Login',
      () => signInWithPasskey(account),
      message => signInAlert(message, account),
    )
  },

  fetchHasPasskey,
  confirmPasskeyRemoved,
  revoke,
}

async function runCeremony<Result>(
  name: 'Register' | 'Login',
  ceremony: () => Promise<Result>,
  toAlert: (message: string) => Alert,
): Promise<Result | null> {
  try {
    if (await passkeys.isSupported()) return await ceremony()
    void showDialog(unsupported)
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error)
    if (isUserCancel(message)) return null
    const { name: kind, code, domain } = error as { name?: string; code?: string; domain?: string }
    console.warn(`[Passkey] ${name} failed:`, message, JSON.stringify({ name: kind, code, domain, message }))
    void showDialog(toAlert(message))
  }
  return null
}
