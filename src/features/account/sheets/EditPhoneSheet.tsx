import { StyleSheet, View } from 'react-native'

import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { Button, Sheet, Text, TextField } from '@/ui'

import { CountryChip } from '../phone/CountryChip'
import { AvailabilityNote, frameOf } from './AvailabilityNote'
import { SettledSheet } from './SettledSheet'
import { useEditPhone } from './useEditPhone'

type EditPhoneSheetProps = { visible: boolean; onClose: () => void }

/** Changes a phone number that isn't confirmed yet. */
export function EditPhoneSheet({ visible, onClose }: EditPhoneSheetProps) {
  const user = useAuthStore(state => state.user)
  if (!visible || !user) return null
  if (user.isVerifiedPhone) {
    return (
      <SettledSheet title="Telefon" onClose={onClose}>
        Numer jest już potwierdzony SMS-em — edycja w aplikacji jest wyłączona.
      </SettledSheet>
    )
  }
  return <OpenSheet key={user.id} user={user} onClose={onClose} />
}

function OpenSheet({ user, onClose }: { user: User; onClose: () => void }) {
  const { iso, digits, status, setCountry, setDigits, isSaving, save } = useEditPhone(user, onClose)
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title="Numer telefonu"
      footer={<Button title="Zweryfikuj SMS" color="info" isBusy={isSaving} onPress={save} />}
    >
      <Text variant="caption">
        Wybierz kraj (flaga i nazwa), wpisz numer w lokalnym formacie. Po zapisie (jeśli zmieniasz numer) wyślemy kod
        SMS.
      </Text>
      <View style={styles.row}>
        <View>
          <Text variant="label" style={styles.label}>
            Kraj
          </Text>
          <CountryChip iso={iso} onChange={setCountry} />
        </View>
        <TextField
          label="Numer"
          placeholder={iso === 'PL' ? 'np. 500 600 700' : 'Numer krajowy'}
          value={digits}
          onChangeText={setDigits}
          keyboardType="number-pad"
          autoComplete="tel-national"
          status={frameOf(status)}
          style={styles.number}
        />
      </View>
      <AvailabilityNote
        status={status}
        texts={{
          available: 'Numer dostępny — możesz go zapisać i zweryfikować SMS.',
          taken: 'Ten numer jest już używany.',
          invalid: 'Dokończ numer zgodnie z formatem wybranego kraju.',
          same: 'To jest Twój zapisany numer — możesz od razu zweryfikować SMS.',
        }}
      />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  label: { marginBottom: 6, marginLeft: 4 },
  number: { flex: 1, minWidth: 0 },
})
