import { t, type TextKey } from '@/core/i18n'
import { type AccountActionResult, type AuthState, isSameUser, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

/**
 * Changes the account, and shows an error if that fails. Returns true if it succeeded and the same user is still signed
 * in.
 */
export async function changeAccount(
  failedTitle: TextKey,
  change: (actions: AuthState) => Promise<AccountActionResult>,
): Promise<boolean> {
  const actions = useAuthStore.getState()
  const result = await change(actions)
  if (result.ok) await actions.refreshUser()
  if (!isSameUser(actions.user?.id)) return false
  if (result.ok) haptic('success')
  else void showDialog({ title: t(failedTitle), text: result.error })
  return result.ok
}
