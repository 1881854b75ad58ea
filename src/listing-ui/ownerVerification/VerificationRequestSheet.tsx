import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { type TextKey, useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, showDialog, Text, TextField, type Theme, Touchable, useStyles } from '@/ui'

import {
  applyLandRegistryPrefix,
  getCourtByLandRegistryPrefix,
  getLandRegistryPrefixSuggestions,
  isValidLandRegistryNumber,
  normalizeLandRegistryNumber,
} from '@/domain/verification'
import { legalVerificationFailureText, requestLegalVerification } from '@/data/verification'

type VerificationRequestSheetProps = {
  offerId: number
  /** What the fields begin with. */
  landRegistryNumber: string
  apartmentNumber: string
  onClose: () => void
}

/** The owner's request for a land-register check. Open for as long as it is mounted. */
export function VerificationRequestSheet({ offerId, onClose, ...initial }: VerificationRequestSheetProps) {
  const { t } = useI18n()
  const [number, setNumber] = useState(initial.landRegistryNumber)
  const [apartment, setApartment] = useState(initial.apartmentNumber)
  const [note, setNote] = useState('')

  const { isBusy, run: send } = useTask(async isCurrent => {
    const landRegistryNumber = number.trim()
    const apartmentNumber = apartment.trim()
    const mistake = findMistake(landRegistryNumber, apartmentNumber)
    if (mistake) return void showDialog({ title: t('offer.verification.request.mistake'), text: t(mistake) })

    const details = { landRegistryNumber, apartmentNumber, ownerNote: note.trim() || null }
    const answer = await requestLegalVerification(offerId, details)
    haptic(answer.ok ? 'success' : 'error')
    if (!answer.ok) return void showDialog({ title: t('common.error'), text: legalVerificationFailureText(answer) })
    // The owner may have closed this sheet and opened another one since.
    if (isCurrent()) onClose()
  })

  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={t('offer.verification.request.title')}
      footer={
        <View style={styles.buttons}>
          <Button title={t('common.cancel')} kind="quiet" onPress={onClose} />
          <Button title={t('offer.verification.request.send')} isBusy={isBusy} onPress={send} style={styles.send} />
        </View>
      }
    >
      <Text variant="caption">{t('offer.verification.request.intro')}</Text>
      <LandRegistryNumberField value={number} onChange={setNumber} />
      <TextField
        label={t('offer.verification.request.apartment')}
        placeholder={t('offer.verification.request.apartmentExample')}
        value={apartment}
        onChangeText={setApartment}
      />
      <TextField
        label={t('offer.verification.request.note')}
        placeholder={t('offer.verification.request.noteExample')}
        value={note}
        onChangeText={setNote}
        multiline
        rows={3}
      />
    </Sheet>
  )
}

function findMistake(landRegistryNumber: string, apartmentNumber: string): TextKey | null {
  if (!landRegistryNumber || !isValidLandRegistryNumber(landRegistryNumber)) {
    return 'offer.verification.request.wrongNumber'
  }
  return apartmentNumber ? null : 'offer.verification.request.noApartment'
}

function LandRegistryNumberField({ value, onChange }: { value: string; onChange: (number: string) => void }) {
  const { t } = useI18n()
  const themed = useStyles(createStyles)
  const suggestions = isValidLandRegistryNumber(value) ? [] : getLandRegistryPrefixSuggestions(value)
  const court = getCourtByLandRegistryPrefix(value)
  return (
    <View>
      <TextField
        label={t('offer.verification.request.number')}
        placeholder="WA4N/00012345/6"
        value={value}
        onChangeText={text => onChange(normalizeLandRegistryNumber(text))}
        autoCapitalize="characters"
        autoCorrect={false}
        hint={court ? t('offer.verification.request.court', { court: court.courtName }) : undefined}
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
