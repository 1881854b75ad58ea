import Wallet from 'lucide-react-native/icons/wallet'
import { Fragment, useState } from 'react'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { isAgentCommissionAccount } from '@/domain/money'
import { CommissionFields } from '@/listing-ui/price'
import { AmountField, SideBySide, StatTile, Text, useIsNarrow } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { StepPage, StepSection } from '../../layout/StepPage'
import { MarketCard } from './MarketCard'
import { AMOUNT_LENGTH, PriceField } from './PriceField'
import { RentFees } from './RentFees'
import { useYield } from './useSalePrice'

export function PriceStep() {
  const { t } = useI18n()
  const isRent = useOfferStore(({ draft }) => draft.transactionType === 'RENT')
  const isAgent = useAuthStore(({ user }) => isAgentCommissionAccount(user))
  return (
    <StepPage step={4} title={t('addOffer.step4.header')} hint={{ icon: Wallet, text: t('addOffer.step4.footerHint') }}>
      <StepSection title={t(isRent ? 'addOffer.step4.sections.priceRent' : 'addOffer.step4.sections.priceSell')}>
        <PriceField />
        {isRent && <Text variant="caption">{t('addOffer.step4.rentPriceHint')}</Text>}
      </StepSection>
      {!isRent && <MarketCard />}
      {isRent ? <SecondaryAmount name="deposit" /> : <FeeAndYield />}
      {isRent && <RentFees />}
      {isAgent && <Commission />}
    </StepPage>
  )
}

/** Monthly costs, and the yearly yield if the property were rented out. */
function FeeAndYield() {
  const { t } = useI18n()
  const percent = useYield()
  // In half the width of a small phone, a long label would break in the middle.
  const Row = useIsNarrow() ? Fragment : SideBySide
  return (
    <Row>
      <SecondaryAmount name="adminFee" />
      {percent > 0 && (
        <StatTile label={t('addOffer.step4.analytics.estimatedRoi')} value={`${percent.toFixed(2)}%`} isColored />
      )}
    </Row>
  )
}

function SecondaryAmount({ name }: { name: 'deposit' | 'adminFee' }) {
  const { t } = useI18n()
  const value = useOfferStore(({ draft }) => draft[name])
  return (
    <AmountField
      label={t(`addOffer.step4.sections.${name}`)}
      placeholder={t('addOffer.step4.placeholders.amount')}
      value={value}
      onChange={amount => useOfferStore.getState().updateDraft({ [name]: amount })}
      isGrouped
      // PLN for every currency of the price. Hidden while empty, because only the placeholder fits into the field.
      unit={value === '' ? undefined : 'PLN'}
      maxLength={AMOUNT_LENGTH}
    />
  )
}

/** For agents. Only the percent is kept; the amount follows from it. */
function Commission() {
  const percent = useOfferStore(({ draft }) => draft.agentCommissionPercent)
  const price = useOfferStore(({ draft }) => draft.price)
  const currency = useOfferStore(({ draft }) => draft.priceCurrency)
  const [amount, setAmount] = useState('')
  return (
    <CommissionFields
      page="wizard"
      value={{ percent, amount }}
      onChange={changed => {
        setAmount(changed.amount)
        useOfferStore.getState().updateDraft({ agentCommissionPercent: changed.percent })
      }}
      price={price}
      currency={currency}
    />
  )
}
