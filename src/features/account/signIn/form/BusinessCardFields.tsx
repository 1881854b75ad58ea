import Building2 from 'lucide-react-native/icons/building-2'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Card, Icon, TextField, useIsNarrow } from '@/ui'

import { MAX_NAME_LENGTH } from '../../accountApi'
import { CountryChip } from '../../phone/CountryChip'
import { StatusIcon } from './StatusIcon'
import { type AuthFormState } from './useAuthForm'

/** The data of a new user that others will see. */
export function BusinessCardFields({ form, change, availability }: AuthFormState) {
  const { t } = useI18n()
  const isNarrow = useIsNarrow()
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <TextField
          placeholder={t('auth.firstName')}
          value={form.firstName}
          onChangeText={firstName => change({ firstName })}
          autoCapitalize="words"
          autoComplete="given-name"
          maxLength={MAX_NAME_LENGTH}
          style={styles.half}
        />
        <TextField
          placeholder={t('auth.lastName')}
          value={form.lastName}
          onChangeText={lastName => change({ lastName })}
          autoCapitalize="words"
          autoComplete="family-name"
          maxLength={MAX_NAME_LENGTH}
          style={styles.half}
        />
      </View>
      {form.role === 'AGENT' && (
        <TextField
          placeholder={t('auth.agencyName')}
          value={form.agencyName}
          onChangeText={agencyName => change({ agencyName })}
          autoCapitalize="words"
          maxLength={80}
          right={!isNarrow && <Icon icon={Building2} color="warning" />}
        />
      )}
      <View style={[styles.row, styles.phone]}>
        <CountryChip iso={form.country} onChange={country => change({ country })} />
        <TextField
          placeholder={t('auth.phoneNumber')}
          value={form.phone}
          onChangeText={phone => change({ phone })}
          keyboardType="number-pad"
          autoComplete="tel-national"
          right={form.phone !== '' && <StatusIcon status={availability.phone} takenLabel={t('auth.phoneTaken')} />}
          style={styles.rest}
        />
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { padding: 12, gap: 10 },
  row: { flexDirection: 'row', gap: 10 },
  half: { flex: 1, minWidth: 0 },
  // On the smallest phones the number has a line of its own.
  phone: { flexWrap: 'wrap' },
  rest: { flexGrow: 1, flexShrink: 1, flexBasis: 170, minWidth: 0 },
})
