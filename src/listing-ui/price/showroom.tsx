/*
 * Supplies the price sections of the showroom, each a title with a function that renders samples.
 * Sections that need state use a small component which holds it, so their controls react to input;
 * the others render fixed texts.
 */
import { useState } from 'react'

import { type CommissionDraft, type CurrencyCode } from '@/domain/money'
import { AmountField, Card, Pill } from '@/ui'

import { CommissionFields, CurrencySegmentControl, OfferDiscountPriceBlock, PriceBlock } from '.'

function CurrencySwitch() {
  const [currency, setCurrency] = useState<CurrencyCode>('PLN')
  return <CurrencySegmentControl value={currency} onChange={setCurrency} />
}

function Commissions() {
  // Both commission samples share this price, so editing it shows how each of them follows.
  const [price, setPrice] = useState('1000000')
  // The two values agree with the starting price: 2.5% of 1000000 is 25000.
  const [both, setBoth] = useState<CommissionDraft>({ percent: '2,5', amount: '25000' })
  // This sample starts empty and with a mode, the one above filled and without a mode.
  const [one, setOne] = useState<CommissionDraft>({ percent: '', amount: '', mode: 'percent' })
  return (
    <>
      <AmountField label="Cena" value={price} onChange={setPrice} isGrouped unit="PLN" />
      <CommissionFields page="wizard" value={both} onChange={setBoth} price={price} currency="PLN" />
      <CommissionFields page="editor" value={one} onChange={setOne} price={price} currency="EUR" />
    </>
  )
}

export const priceSections = [
  {
    title: 'Price',
    // The first block fills every optional part, and the second has only a price, which shows that
    // the other rows leave no gap.
    render: () => (
      <Card style={{ gap: 24 }}>
        <PriceBlock
          label="Cena ofertowa"
          price="1 249 000 zł"
          otherCurrency="≈ 289 120 €"
          perSquareMetre="19 516 zł/m²"
          discountPercent={12}
          listedPriceLabel="1 420 000 zł"
        >
          <Pill title="Rynkowa" isUpperCase hasDot color="warning" />
          <Pill title="+ 750 zł dodatkowych opłat (czynsz)" color="success" />
        </PriceBlock>
        <PriceBlock price="Cena na zapytanie" />
      </Card>
    ),
  },
  { title: 'Commission of an agent', render: Commissions },
  { title: 'Currency switch', render: CurrencySwitch },
  {
    title: 'Discount',
    // A discount with a fraction is printed as it is, here as "−12.5%".
    render: () => (
      <>
        <OfferDiscountPriceBlock discountPercent={12.5} listedPriceLabel="540 000 zł" />
        <OfferDiscountPriceBlock discountPercent={12} listedPriceLabel="540 000 zł" compact />
      </>
    ),
  },
]
