import { passkeys } from '@/platform/passkeys'
import { storage } from '@/platform/storage'

/** Holds "active" while the user has a passkey on this device. */
export const passkeyFlagKey = (userId: number | string) => `@passkey_${userId}`

const PASSKEY_USER_KEY = '@brontavi_passkey_user_id'

/** The email address of the last sign-in. Kept after signing out, so that a passkey can be offered for it. */
export const LAST_LOGIN_EMAIL_KEY = '@brontavi_last_login_email'

export async function markPasskeyEnabledForUser(userId: number | string): Promise<void> {
  const id = String(userId).trim()
  if (id) await storage.setMany({ [passkeyFlagKey(id)]: 'active', [PASSKEY_USER_KEY]: id })
}

export async function clearPasskeyLocalForUser(userId: number | string): Promise<void> {
  const id = String(userId).trim()
  if (id) await storage.removeMany([passkeyFlagKey(id), PASSKEY_USER_KEY])
}

export async function readLastLoginEmail(): Promise<string> {
  return ((await storage.get(LAST_LOGIN_EMAIL_KEY)) ?? '').trim().toLowerCase()
}

/** Whether to offer a passkey as soon as the app starts, and the address to offer it for. */
export async function shouldAutoPromptPasskeyOnLaunch(): Promise<{ shouldPrompt: boolean; email: string }> {
  const isSupported = await passkeys.isSupported().catch(() => false)
  const email = isSupported ? await readLastLoginEmail() : ''
  if (!email) return { shouldPrompt: false, email }
  const userId = (await storage.get(PASSKEY_USER_KEY))?.trim()
  const flag = userId && (await storage.get(passkeyFlagKey(userId)))
  return { shouldPrompt: flag === 'active', email }
}
