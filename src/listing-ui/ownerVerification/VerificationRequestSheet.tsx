import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { type TextKey, useI18n } from '@/core/i18n'
import { legalVerificationFailureText, requestLegalVerification } from '@/data/verification'
import { isValidLandRegistryNumber } from '@/domain/verification'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, showDialog, Text, TextField } from '@/ui'

import { LandRegisterField } from './LandRegisterField'

type VerificationRequestSheetProps = {
  offerId: number
  /** Initial values of the fields. */
  landRegistryNumber: string
  apartmentNumber: string
  ownerNote: string
  onClose: () => void
}

/** The owner's request for a land-register check. Open for as long as it is mounted. */
export function VerificationRequestSheet({ offerId, onClose, ...initial }: VerificationRequestSheetProps) {
  const { t } = useI18n()
  const [number, setNumber] = useState(initial.landRegistryNumber)
  const [apartment, setApartment] = useState(initial.apartmentNumber)
  const [note, setNote] = useState(initial.ownerNote)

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
      <LandRegisterField value={number} onChange={setNumber} />
      <TextField
        label={t('offer.verification.request.apartment')}
        placeholder={t('offer.verification.request.apartmentExample')}
        value={apartment}
        onChangeText={setApartment}
        maxLength={20}
      />
      <TextField
        label={t('offer.verification.request.note')}
        placeholder={t('offer.verification.request.noteExample')}
        value={note}
        onChangeText={setNote}
        maxLength={1000}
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

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: 10 }, send: { flex: 1 } })
