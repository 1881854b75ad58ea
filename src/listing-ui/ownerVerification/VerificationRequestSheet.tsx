import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, showDialog, Text, TextField, type Theme, Touchable, useStyles } from '@/ui'

import {
  applyLandRegistryPrefix,
  getCourtByLandRegistryPrefix,
  getLandRegistryPrefixSuggestions,
  isValidLandRegistryNumber,
  type LegalVerificationView,
  normalizeLandRegistryNumber,
} from '@/domain/verification'
import { LegalVerificationServiceError, submitOwnerLegalVerification } from '@/data/verification'

type VerificationRequestSheetProps = {
  offerId: number
  token: string
  /** What the fields begin with. */
  landRegistryNumber: string
  apartmentNumber: string
  onSent: (view: LegalVerificationView) => void
  onClose: () => void
}

/** The owner's request for a land-register check. Open for as long as it is mounted. */
export function VerificationRequestSheet({
  offerId,
  token,
  onSent,
  onClose,
  ...initial
}: VerificationRequestSheetProps) {
  const [number, setNumber] = useState(initial.landRegistryNumber)
  const [apartment, setApartment] = useState(initial.apartmentNumber)
  const [note, setNote] = useState('')

  const { isBusy, run: send } = useTask(async isCurrent => {
    const landRegistryNumber = number.trim()
    const apartmentNumber = apartment.trim()
    const complaint = findMistake(landRegistryNumber, apartmentNumber)
    if (complaint) return void showDialog({ title: 'Walidacja', text: complaint })

    try {
      const request = { landRegistryNumber, apartmentNumber, ownerNote: note.trim() || null }
      const view = await submitOwnerLegalVerification(offerId, request, token)
      haptic('success')
      onSent(view)
      // The owner may have closed this sheet and opened another one since.
      if (isCurrent()) onClose()
    } catch (error) {
      haptic('error')
      const isKnown = error instanceof LegalVerificationServiceError
      void showDialog({ title: 'Błąd', text: isKnown ? error.message : 'Nie udało się zgłosić KW do weryfikacji.' })
    }
  })

  return (
    <Sheet
      isOpen
      onClose={onClose}
      title="Zgłoszenie weryfikacji prawnej"
      footer={
        <View style={styles.buttons}>
          <Button title="Anuluj" kind="quiet" onPress={onClose} />
          <Button title="Wyślij do weryfikacji" isBusy={isBusy} onPress={send} style={styles.send} />
        </View>
      }
    >
      <Text variant="caption">
        Administrator Brontavi™ porówna podane dane z EKW i — jeśli wszystko się zgadza — na karcie oferty zapali się
        zielony znaczek „Zweryfikowano prawnie”.
      </Text>
      <LandRegistryNumberField value={number} onChange={setNumber} />
      <TextField
        label="Numer mieszkania"
        placeholder={'np. „14A" lub „—" dla domu'}
        value={apartment}
        onChangeText={setApartment}
      />
      <TextField
        label="Notatka do administratora (opcjonalnie)"
        placeholder={'np. „Numer KW po obu rodzicach, dział II zaktualizowany w 2024 r.'}
        value={note}
        onChangeText={setNote}
        multiline
        rows={3}
      />
    </Sheet>
  )
}

function findMistake(landRegistryNumber: string, apartmentNumber: string): string | null {
  if (!landRegistryNumber || !isValidLandRegistryNumber(landRegistryNumber)) {
    return 'Numer księgi wieczystej ma niepoprawny format. Użyj wzoru: WA4N/00012345/6.'
  }
  return apartmentNumber ? null : 'Wpisz numer mieszkania (lub „—" dla domu jednorodzinnego).'
}

function LandRegistryNumberField({ value, onChange }: { value: string; onChange: (number: string) => void }) {
  const themed = useStyles(createStyles)
  const suggestions = isValidLandRegistryNumber(value) ? [] : getLandRegistryPrefixSuggestions(value)
  const court = getCourtByLandRegistryPrefix(value)
  return (
    <View>
      <TextField
        label="Numer księgi wieczystej"
        placeholder="WA4N/00012345/6"
        value={value}
        onChangeText={text => onChange(normalizeLandRegistryNumber(text))}
        autoCapitalize="characters"
        autoCorrect={false}
        hint={court ? `Właściwy sąd: ${court.courtName}` : undefined}
      />
      {suggestions.length > 0 && (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={themed.suggestions}>
          {suggestions.map(({ prefix, courtName }) => (
            <Touchable
              key={prefix}
              label={`${prefix} ${courtName}`}
              onPress={() => onChange(applyLandRegistryPrefix(value, prefix))}
              style={themed.suggestion}
            >
              <Text variant="label" style={themed.prefix}>
                {prefix}
              </Text>
              <Text variant="caption" numberOfLines={2} style={themed.court}>
                {courtName}
              </Text>
            </Touchable>
          ))}
        </ScrollView>
      )}
    </View>
  )
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: 10 }, send: { flex: 1 } })

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    // Half a row looks out from below: there are more. The other fields stay in reach.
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
