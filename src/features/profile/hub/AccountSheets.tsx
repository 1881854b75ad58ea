import { useI18n } from '@/core/i18n'
import { isSameUser, useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { DeleteAccountSheet, EditEmailSheet, EditNameSheet, EditPhoneSheet, pendingEmailOf } from '@/features/account'
import { showDialog } from '@/ui'

export type AccountSheet = 'name' | 'phone' | 'email' | 'delete'

/** `open` may name another sheet of the page. */
type AccountSheetsProps = { user: User; open: string | null; onClose: () => void }

/** Sheets to change name, phone and email, and to delete the account. */
export function AccountSheets({ user, open, onClose }: AccountSheetsProps) {
  const { t } = useI18n()

  const deleteAccount = async (password: string) => {
    const result = await useAuthStore.getState().deleteAccount(password)
    // Another user who has signed in meanwhile must not see the result.
    if (!isSameUser(null) && !isSameUser(user.id)) return result
    if (result.ok) {
      onClose()
      void showDialog({
        title: t('profile.session.alerts.deleteSuccessTitle'),
        text: t('profile.session.alerts.deleteSuccessBody'),
      })
    } else {
      void showDialog({
        title: t('profile.session.alerts.deleteFailedTitle'),
        text: result.error || t('profile.session.alerts.deleteFailedBody'),
      })
    }
    return result
  }

  return (
    <>
      <EditNameSheet visible={open === 'name'} onClose={onClose} />
      <EditPhoneSheet visible={open === 'phone'} onClose={onClose} />
      <EditEmailSheet
        visible={open === 'email'}
        onClose={onClose}
        initialVerifyMode={pendingEmailOf(user) ? 'change' : 'verify'}
      />
      <DeleteAccountSheet
        visible={open === 'delete'}
        onClose={onClose}
        onConfirmDelete={deleteAccount}
        userEmail={user.email}
      />
    </>
  )
}
