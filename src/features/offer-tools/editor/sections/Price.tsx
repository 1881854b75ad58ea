import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useFxRateStore } from '@/data/money'
import {
  computeAgentCommissionAmount,
  type CurrencyCode,
  formatAmountWithCurrency,
  formatApproxLine,
  parseAgentCommissionPercent,
  switchCurrency,
} from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { formatNumber } from '@/domain/polishNumber'
import { CurrencySegmentControl } from '@/listing-ui/price'
import { AmountField, Card, StepButtons, Text } from '@/ui'

import { Section } from '../../Section'
import { changeForm, useEditor, useFormField } from '../editor'

const STEPS = [-50_000, -5000, -1000, 1000, 5000, 50_000]

const formatStep = (step: number) => `${step < 0 ? '−' : '+'}${Math.abs(step) / 1000}k`

export function Price() {
  const { t } = useI18n()
  const editor = useEditor()
  const [price, setPrice] = useFormField('price')
  const [currency] = useFormField('priceCurrency')
  const rate = useFxRateStore(state => state.rate)

  const changeCurrency = (priceCurrency: CurrencyCode) =>
    changeForm(editor, ({ price, priceCurrency: from, commission }) => {
      const converted = switchCurrency(readLooseNumber(price), from, priceCurrency, rate)
      if (!(converted > 0)) return { priceCurrency }
      // The commission stays the same part of the price.
      const amount = String(computeAgentCommissionAmount(converted, parseAgentCommissionPercent(commission.percent)))
      return {
        priceCurrency,
        price: String(converted),
        commission: { ...commission, amount: commission.amount && amount },
      }
    })
  return (
    <Section title={t('offer.edit.price.sectionTitle')} footer={t('offer.edit.price.footer')}>
      <CurrencySegmentControl value={currency} onChange={changeCurrency} />
      <Card style={styles.card}>
        <AmountField
          label={t('offer.edit.price.offerPrice', { currency })}
          placeholder="0"
          value={price}
          onChange={setPrice}
          isGrouped
          unit={currency}
        />
        <PriceFigures price={readLooseNumber(price)} currency={currency} rate={rate} />
        <StepButtons
          value={price ? readLooseNumber(price) : null}
          steps={STEPS}
          onChange={next => setPrice(String(next))}
          labelOf={formatStep}
          titleOf={formatStep}
        />
        <AdminFee />
      </Card>
    </Section>
  )
}

type PriceFiguresProps = { price: number; currency: CurrencyCode; rate: number }

/** The formatted price, the amount in the other currency and the price per m². */
function PriceFigures({ price, currency, rate }: PriceFiguresProps) {
  const { locale } = useI18n()
  const [area] = useFormField('area')
  const metres = readLooseNumber(area)
  const details = [
    formatApproxLine(price, currency, rate),
    price > 0 && metres > 0 && `${formatNumber(price / metres, locale)} ${currency}/m²`,
  ]
  return (
    <View>
      <Text variant="price" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7}>
        {price > 0 ? formatAmountWithCurrency(price, currency) : '—'}
      </Text>
      {price > 0 && <Text variant="caption">{details.filter(Boolean).join(' · ')}</Text>}
    </View>
  )
}

function AdminFee() {
  const { t } = useI18n()
  const [fee, setFee] = useFormField('adminFee')
  return (
    <AmountField
      label={t('offer.edit.price.adminFee')}
      placeholder="0"
      value={fee}
      onChange={setFee}
      isGrouped
      unit={t('offer.edit.price.adminFeeSuffix')}
    />
  )
}

const styles = StyleSheet.create({ card: { gap: 14 } })
