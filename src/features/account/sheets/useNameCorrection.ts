/*
 * Holds the edited names and allows one saved correction per user on this device. A flag in
 * storage, read on mount, and a lock on the user itself both close the form. Saving refuses empty
 * or unchanged names before it sends anything.
 */
import { useEffect, useState } from 'react'

import { useTask } from '@/core/hooks'
import { type User } from '@/core/user'
import { haptic } from '@/platform/haptics'
import { storage } from '@/platform/storage'

import { showNotice } from '../showNotice'
import { changeAccount } from './changeAccount'

/** Holds "1" once the user has used their one correction on this device. */
const usedKey = ({ id }: User) => `@brontavi_profile_name_change_used_${id}`

export function useNameCorrection(user: User, onClose: () => void) {
  const [firstName, setFirstName] = useState(user.firstName.trim())
  const [lastName, setLastName] = useState(user.lastName.trim())
  const [isUsed, setIsUsed] = useState(false)

  const key = usedKey(user)
  useEffect(() => {
    void storage.get(key).then(value => setIsUsed(value === '1'))
  }, [key])

  const { isBusy, run } = useTask(async isCurrent => {
    const name = { firstName: firstName.trim(), lastName: lastName.trim() }
    if (!name.firstName || !name.lastName) return showNotice('account.name.missingTitle', 'account.name.missing')
    // Both sides are trimmed, so added spaces alone don't use up the correction.
    if (name.firstName === user.firstName.trim() && name.lastName === user.lastName.trim()) {
      return showNotice('account.name.sameTitle', 'account.name.same')
    }
    haptic('medium')
    // The flag is set inside the change, so only a successful update uses up the correction. The
    // key was made for the user who started it, so it stays right even if another user signs in
    // meanwhile.
    const isSaved = await changeAccount('account.saveFailedTitle', async ({ updateProfileBasics }) => {
      const result = await updateProfileBasics(name)
      if (result.ok) await storage.set(key, '1')
      return result
    })
    if (!isSaved) return
    showNotice('account.name.savedTitle', 'account.name.saved')
    if (isCurrent()) onClose()
  })

  return {
    firstName,
    setFirstName,
    lastName,
    setLastName,
    // The saved name is locked at once. The fields stay until the sheet has closed.
    isLocked: !isBusy && (user.profileNameLocked || isUsed),
    isSaving: isBusy,
    save: run,
  }
}
