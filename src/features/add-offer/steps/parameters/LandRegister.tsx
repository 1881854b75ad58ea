import { useI18n } from '@/core/i18n'
import { LandRegisterField } from '@/listing-ui/ownerVerification'
import { Card, Text, TextField } from '@/ui'

import { useOfferStore } from '../../draft/store'

/** For the ownership check; never published. */
export function LandRegister() {
  const { t } = useI18n()
  const apartmentNumber = useOfferStore(({ draft }) => draft.apartmentNumber)
  const landRegistryNumber = useOfferStore(({ draft }) => draft.landRegistryNumber)
  const updateDraft = useOfferStore(state => state.updateDraft)
  return (
    <Card style={{ gap: 14 }}>
      <TextField
        label={t('addOffer.step3.placeholders.apartmentNumber')}
        value={apartmentNumber}
        onChangeText={text => updateDraft({ apartmentNumber: text })}
        maxLength={20}
      />
      <LandRegisterField
        label={t('addOffer.step3.placeholders.landRegistryNumber')}
        placeholder=""
        value={landRegistryNumber}
        onChange={number => updateDraft({ landRegistryNumber: number })}
        validText={t('addOffer.step3.landRegistry.validFormat')}
        invalidText={t('addOffer.step3.landRegistry.invalidFormat')}
      />
      <Text variant="caption">{t('addOffer.step3.landRegistry.privacy')}</Text>
    </Card>
  )
}
