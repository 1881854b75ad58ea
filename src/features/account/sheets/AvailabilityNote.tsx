import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Spinner, Text, useTheme } from '@/ui'

import { type Availability } from '../useAvailability'

/** The state of a new address or phone number while it is typed. */
export type Candidacy = Availability | 'invalid' | 'same'

const onLight = { available: '#1f8a3a', taken: '#c8341c', invalid: '#b25b00', same: '#b25b00' }
const onDark = { available: 'success', taken: 'danger', invalid: 'warning', same: 'warning' } as const

/** `of` selects the texts: for an email address or a phone number. */
export function AvailabilityNote({ status, of }: { status: Candidacy; of: 'email' | 'phone' }) {
  const { t } = useI18n()
  const colors = useTheme().isDark ? onDark : onLight
  if (status === 'idle') return null
  const isLoading = status === 'loading'
  const isError = status === 'taken'
  return (
    <View style={styles.note} aria-live={isError ? undefined : 'polite'}>
      {isLoading && <Spinner />}
      <Text variant="caption" role={isError ? 'alert' : undefined} color={isLoading ? 'textMuted' : colors[status]}>
        {t(isLoading ? 'account.checking' : `account.${of}.${status}`)}
      </Text>
    </View>
  )
}

/** For the border of the field above the note. While focused it would be green, like a valid field. */
export const frameOf = (status: Candidacy) => frames[status]

const frames = {
  idle: undefined,
  loading: undefined,
  available: 'success',
  taken: 'error',
  invalid: 'warning',
  same: 'warning',
} as const

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: -4, marginHorizontal: 4 },
})
