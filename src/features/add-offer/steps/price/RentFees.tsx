import { useMemo } from 'react'

import { useI18n } from '@/core/i18n'
import { formatPolishNumber } from '@/domain/polishNumber'
import { Text, WheelColumn, withHaptic } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { StepSection } from '../../layout/StepPage'
import { buildRentAdditionalFeePickerValues } from '../../publish/newOffer'
import { withCurrentValue } from '../parameters/wheelOptions'

/** Monthly costs of the tenant beside the rent. */
export function RentFees() {
  const { t } = useI18n()
  const fee = useOfferStore(({ draft }) => draft.adminFee)
  const options = useMemo(
    () =>
      withCurrentValue(buildRentAdditionalFeePickerValues(), fee).map(value => ({
        value,
        label: value ? `${formatPolishNumber(Number(value))} PLN` : t('addOffer.step4.rentAdditionalFeesNone'),
      })),
    [t, fee],
  )
  const title = t('addOffer.step4.sections.rentAdditionalFees')
  return (
    <StepSection title={title}>
      <Text variant="caption">{t('addOffer.step4.rentAdditionalFeesHint')}</Text>
      <WheelColumn
        title={title}
        value={fee}
        options={options}
        onChange={withHaptic('medium', adminFee => useOfferStore.getState().updateDraft({ adminFee }))}
      />
    </StepSection>
  )
}
