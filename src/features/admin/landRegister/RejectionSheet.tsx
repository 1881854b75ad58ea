import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { LEGAL_VERIFICATION_REJECTION_REASONS } from '@/domain/verification'
import { Button, Chip, Sheet, SideBySide, Text, TextField, withHaptic } from '@/ui'

import { type LandRegisterCheck, type Rejection } from './checks'

type RejectionSheetProps = {
  check: LandRegisterCheck
  isOpen: boolean
  isBusy: boolean
  onClose: () => void
  onReject: (rejection: Rejection) => void
}

/** Limit of the service. */
const MAX_COMMENT = 1000

/** Asks why a request is rejected, in words for the owner. */
export function RejectionSheet({ check, isOpen, isBusy, onClose, onReject }: RejectionSheetProps) {
  const { t } = useI18n()
  const [rejection, setRejection] = useState<Rejection>({ reasonCode: 'KW_NOT_FOUND', comment: '' })
  const { reasonCode, comment } = rejection
  return (
    <Sheet
      isOpen={isOpen}
      onClose={onClose}
      title="Odrzuć weryfikację"
      footer={
        <SideBySide>
          <Button title="Anuluj" kind="quiet" onPress={onClose} />
          <Button title="Odrzuć weryfikację" color="danger" isBusy={isBusy} onPress={() => onReject(rejection)} />
        </SideBySide>
      }
    >
      <Text variant="caption">{`Oferta #${check.offerId} · KW ${check.landRegistryNumber}`}</Text>
      <Text variant="label">Powód</Text>
      <View style={styles.reasons}>
        {LEGAL_VERIFICATION_REJECTION_REASONS.map(code => (
          <Chip
            key={code}
            title={t(`offer.verification.reasons.${code}`)}
            color="danger"
            isSelected={code === reasonCode}
            style={styles.reason}
            onPress={withHaptic('selection', () => setRejection({ ...rejection, reasonCode: code }))}
          />
        ))}
      </View>
      <TextField
        label={`Komentarz dla właściciela ${reasonCode === 'OTHER' ? '(wymagany)' : '(opcjonalny)'}`}
        placeholder="Np. „KW jest, ale lokal nr 14A nie istnieje w wykazie — sprawdź czy nie chodzi o 14B."
        value={comment}
        onChangeText={text => setRejection({ ...rejection, comment: text })}
        maxLength={MAX_COMMENT}
        multiline
        rows={3}
      />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  reasons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  reason: { maxWidth: '100%' },
})
