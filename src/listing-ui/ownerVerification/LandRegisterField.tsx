import { ScrollView, StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import {
  applyLandRegistryPrefix,
  getCourtByLandRegistryPrefix,
  getLandRegistryPrefixSuggestions,
  isValidLandRegistryNumber,
  normalizeLandRegistryNumber,
} from '@/domain/verification'
import { Text, TextField, type TextFieldProps, type Theme, Touchable, useStyles } from '@/ui'

export type LandRegisterFieldProps = Pick<TextFieldProps, 'label' | 'placeholder' | 'onFocus'> & {
  value: string
  onChange: (number: string) => void
  /** Shown below a valid number, and below an invalid one. Without them, the form has to report mistakes. */
  validText?: string
  invalidText?: string
  /** False where `validText` names the court. */
  showsCourt?: boolean
}

/** A land register number, formatted while the user types, with suggestions for its court. */
export function LandRegisterField(props: LandRegisterFieldProps) {
  const { value, onChange, validText, invalidText, showsCourt = true, ...field } = props
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isTyped = value.trim() !== ''
  const isValid = isValidLandRegistryNumber(value)
  const suggestions = isValid ? [] : getLandRegistryPrefixSuggestions(value)
  const court = showsCourt ? getCourtByLandRegistryPrefix(value) : null
  const verdict = isTyped && (isValid ? validText : invalidText)
  return (
    <View>
      <TextField
        placeholder="WA4N/00012345/6"
        {...field}
        label={field.label ?? t('offer.verification.request.number')}
        value={value}
        onChangeText={text => onChange(normalizeLandRegistryNumber(text))}
        autoCapitalize="characters"
        autoCorrect={false}
        status={verdict ? (isValid ? 'success' : 'error') : undefined}
        hint={court ? t('offer.verification.request.court', { court: court.courtName }) : undefined}
      />
      {Boolean(verdict) && (
        <Text variant="caption" color={isValid ? 'success' : 'danger'} style={styles.verdict}>
          {verdict}
        </Text>
      )}
      {suggestions.length > 0 && (
        <ScrollView
          scrollsToTop={false}
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          style={styles.suggestions}
        >
          {suggestions.map(({ prefix, courtName }) => (
            <Touchable
              key={prefix}
              label={`${prefix} ${courtName}`}
              onPress={() => onChange(applyLandRegistryPrefix(value, prefix))}
              style={styles.suggestion}
            >
              <Text variant="label" style={styles.prefix}>
                {prefix}
              </Text>
              <Text variant="caption" numberOfLines={2} style={styles.court}>
                {courtName}
              </Text>
            </Touchable>
          ))}
        </ScrollView>
      )}
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    verdict: { marginTop: 6, marginHorizontal: space.tiny },
    // Cuts the last row in half, to show that the list scrolls.
    suggestions: { maxHeight: 210, marginTop: space.small, borderRadius: radius.medium, backgroundColor: colors.fill },
    suggestion: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      minHeight: 44,
      paddingHorizontal: space.medium,
      paddingVertical: 6,
    },
    prefix: { fontWeight: '800', minWidth: 48 },
    court: { flex: 1 },
  })
