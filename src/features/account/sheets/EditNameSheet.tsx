/*
 * Shows a sheet with the first and last name of the signed-in user, either as editable fields or,
 * when locked, as a short explanation. The hook holds the typed names, the lock and the saving;
 * the sheet only displays them and passes input back. It is mounted anew at each opening, so
 * unsaved edits are dropped on closing.
 */
import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { Button, Sheet, Text, TextField, useTheme } from '@/ui'

import { MAX_NAME_LENGTH } from '../accountApi'
import { useNameCorrection } from './useNameCorrection'

type EditNameSheetProps = { visible: boolean; onClose: () => void }

/** Lets the user correct the name once. */
export function EditNameSheet({ visible, onClose }: EditNameSheetProps) {
  const user = useAuthStore(state => state.user)
  // The hook copies the names into its state on mount, so a different user id has to remount the
  // sheet to load the right ones.
  return visible && user ? <OpenSheet key={user.id} user={user} onClose={onClose} /> : null
}

function OpenSheet({ user, onClose }: { user: User; onClose: () => void }) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { firstName, setFirstName, lastName, setLastName, isLocked, isSaving, save } = useNameCorrection(user, onClose)
  // The lock removes the save button together with the fields, so a locked name leaves nothing to
  // submit.
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={t('account.name.title')}
      footer={
        !isLocked && (
          <Button
            title={t('account.name.save')}
            color={isDark ? '#3A3A3C' : '#1d1d1f'}
            isBusy={isSaving}
            onPress={save}
          />
        )
      }
    >
      <Text variant="caption">{t('account.name.hint')}</Text>
      {isLocked ? (
        <Text>{t('account.name.locked')}</Text>
      ) : (
        <>
          <TextField
            label={t('auth.firstName')}
            placeholder={t('auth.firstName')}
            value={firstName}
            onChangeText={setFirstName}
            autoCapitalize="words"
            maxLength={MAX_NAME_LENGTH}
          />
          <TextField
            label={t('auth.lastName')}
            placeholder={t('auth.lastName')}
            value={lastName}
            onChangeText={setLastName}
            autoCapitalize="words"
            maxLength={MAX_NAME_LENGTH}
          />
        </>
      )}
    </Sheet>
  )
}
