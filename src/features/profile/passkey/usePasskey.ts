import { useEffect, useRef, useState } from 'react'

import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { clearPasskeyLocalForUser, markPasskeyEnabledForUser, passkeyFlagKey, PasskeyService } from '@/core/passkeys'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { haptic } from '@/platform/haptics'
import { passkeys } from '@/platform/passkeys'
import { storage } from '@/platform/storage'
import { confirm, showDialog } from '@/ui'

/** Whether the user has a passkey; `change` adds or removes it. */
export function usePasskey({ id, email }: User) {
  const token = useAuthStore(state => state.token)
  const [isOn, setIsOn] = useState(false)
  const [isSupported, setIsSupported] = useState(false)
  /** Counts the changes: a response from before one must not undo it. */
  const changes = useRef(0)
  const [failures, setFailures] = useState(0)

  useEffect(() => {
    passkeys.isSupported().then(setIsSupported, () => {})
  }, [])

  useEffect(() => {
    let isCurrent = true
    const changesBefore = changes.current
    const take = (hasPasskey: boolean) => {
      const isUsable = isCurrent && changes.current === changesBefore
      if (isUsable) setIsOn(hasPasskey)
      return isUsable
    }
    const look = async () => {
      if ((await storage.get(passkeyFlagKey(id))) === 'active') take(true)
      const hasPasskey = await PasskeyService.fetchHasPasskey(token, String(id))
      if (hasPasskey === null || !take(hasPasskey)) return
      await (hasPasskey ? markPasskeyEnabledForUser(id) : clearPasskeyLocalForUser(id))
    }
    void look()
    return () => {
      isCurrent = false
    }
    // `failures` is a dependency, because after a failed change only the response may have been lost.
  }, [id, token, failures])

  const change = useTask(async (_isCurrent, isWanted: boolean) => {
    const isDone = isWanted ? await add(token, id, email ?? '') : await remove(token, id)
    if (!isDone) return setFailures(count => count + 1)
    changes.current += 1
    setIsOn(isWanted)
    haptic('success')
  })

  return { isOn, isSupported, isBusy: change.isBusy, change: change.run }
}

async function add(token: string | null, id: number, email: string): Promise<boolean> {
  haptic('heavy')
  // `register` shows its errors itself.
  if (!(await PasskeyService.register(token, String(id), email))) return false
  await markPasskeyEnabledForUser(id)
  return true
}

async function remove(token: string | null, id: number): Promise<boolean> {
  const isSure = await confirm({
    title: t('profile.security.alerts.removeKeyTitle'),
    text: t('profile.security.alerts.removeKeyBody'),
    yes: t('profile.security.alerts.disable'),
    isDestructive: true,
  })
  if (!isSure) return false
  const problem = await revoke(token, String(id))
  if (problem) {
    haptic('error')
    void showDialog({ title: t('profile.security.alerts.disableFailedTitle'), text: problem })
    return false
  }
  await clearPasskeyLocalForUser(id)
  return true
}

/** Returns an error message for the user, undefined on success. */
async function revoke(token: string | null, id: string): Promise<string | undefined> {
  const removal = await PasskeyService.revoke(token, id)
  if (!removal.ok) return removal.text || t('profile.security.alerts.disableFailedBody')
  const standing = await PasskeyService.confirmPasskeyRemoved(token, id)
  return standing === 'still' ? t('profile.security.alerts.stillActive') : undefined
}
