import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { Button, Sheet, Text, TextField, useTheme } from '@/ui'

import { useNameCorrection } from './useNameCorrection'

type EditNameSheetProps = { visible: boolean; onClose: () => void }

/** Lets the user correct the name once. */
export function EditNameSheet({ visible, onClose }: EditNameSheetProps) {
  const user = useAuthStore(state => state.user)
  return visible && user ? <OpenSheet key={user.id} user={user} onClose={onClose} /> : null
}

function OpenSheet({ user, onClose }: { user: User; onClose: () => void }) {
  const { isDark } = useTheme()
  const { firstName, setFirstName, lastName, setLastName, isLocked, isSaving, save } = useNameCorrection(user, onClose)
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title="Imię i nazwisko"
      footer={
        !isLocked && <Button title="Zapisz" color={isDark ? '#3A3A3C' : '#1d1d1f'} isBusy={isSaving} onPress={save} />
      }
    >
      <Text variant="caption">
        Poprawkę można wykonać tylko raz (np. literówka po rejestracji). Po zapisie pola zostaną zablokowane.
      </Text>
      {isLocked ? (
        <Text>Dane imienne są już zatwierdzone i nie podlegają edycji w aplikacji.</Text>
      ) : (
        <>
          <TextField
            label="Imię"
            placeholder="Imię"
            value={firstName}
            onChangeText={setFirstName}
            autoCapitalize="words"
          />
          <TextField
            label="Nazwisko"
            placeholder="Nazwisko"
            value={lastName}
            onChangeText={setLastName}
            autoCapitalize="words"
          />
        </>
      )}
    </Sheet>
  )
}
