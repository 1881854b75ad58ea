/*
 * Lets the signed-in user replace an unconfirmed phone number by choosing a country and typing the
 * national digits. The outer component decides between nothing, a read-only sheet and the form;
 * the form takes its values and its save action from the hook. One status drives both the frame of
 * the field and the note below it, so the two can't disagree.
 */
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { Button, Sheet, Text, TextField } from '@/ui'

import { CountryChip } from '../phone/CountryChip'
import { AvailabilityNote, frameOf } from './AvailabilityNote'
import { ReadOnlySheet } from './ReadOnlySheet'
import { useEditPhone } from './useEditPhone'

type EditPhoneSheetProps = { visible: boolean; onClose: () => void }

/** Changes a phone number that isn't confirmed yet. */
export function EditPhoneSheet({ visible, onClose }: EditPhoneSheetProps) {
  const { t } = useI18n()
  const user = useAuthStore(state => state.user)
  if (!visible || !user) return null
  // This is checked before the form is mounted, so a confirmed number never starts the hook, its
  // availability check or its save action.
  if (user.isVerifiedPhone) {
    return (
      <ReadOnlySheet title={t('account.phone.settledTitle')} onClose={onClose}>
        {t('account.phone.settled')}
      </ReadOnlySheet>
    )
  }
  // A new user id remounts the form and discards the number typed for the previous account.
  return <OpenSheet key={user.id} user={user} onClose={onClose} />
}

function OpenSheet({ user, onClose }: { user: User; onClose: () => void }) {
  const { t } = useI18n()
  const { iso, digits, status, setCountry, setDigits, isSaving, save } = useEditPhone(user, onClose)
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={t('account.phone.title')}
      footer={<Button title={t('account.phone.verify')} color="info" isBusy={isSaving} onPress={save} />}
    >
      <Text variant="caption">{t('account.phone.hint')}</Text>
      <View style={styles.row}>
        <View>
          <Text variant="label" style={styles.label}>
            {t('account.phone.country')}
          </Text>
          <CountryChip iso={iso} onChange={setCountry} />
        </View>
        <TextField
          label={t('account.phone.number')}
          placeholder={t(iso === 'PL' ? 'account.phone.polishExample' : 'account.phone.nationalNumber')}
          value={digits}
          onChangeText={setDigits}
          keyboardType="number-pad"
          autoComplete="tel-national"
          status={frameOf(status)}
          style={styles.number}
        />
      </View>
      <AvailabilityNote status={status} of="phone" />
    </Sheet>
  )
}

/**
 * The number field takes the width that the country chip leaves free.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  label: { marginBottom: 6, marginLeft: 4 },
  number: { flex: 1, minWidth: 0 },
})
