import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Button, Text } from '@/ui'

import { type CurrencyCode } from '@/domain/money'
import { parseOfferLegalVerificationView } from '@/domain/verification'
import {
  ClosedOfferOverlay,
  CurrencySegmentControl,
  LegalVerifiedShieldBadge,
  OfferDiscountPriceBlock,
  ProfilePublicHeader,
  ProfileReputationBlock,
} from '.'
import { VerificationRequestSheet } from './ownerVerification/VerificationRequestSheet'
import { VerificationStatusCard } from './ownerVerification/VerificationStatusCard'

function CurrencySwitch() {
  const [currency, setCurrency] = useState<CurrencyCode>('PLN')
  return <CurrencySegmentControl value={currency} onChange={setCurrency} />
}

const verificationStates = [
  {},
  { status: 'PENDING', submittedAt: '2025-03-05T10:00:00Z' },
  { status: 'VERIFIED', reviewedAt: '2025-03-07T10:00:00Z', reviewedByName: 'Anna Nowak' },
  { status: 'REJECTED', rejection: { reasonCode: 'KW_NOT_FOUND', reasonText: 'Brak księgi o tym numerze.' } },
]

function VerificationCards() {
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  const open = () => setIsSheetOpen(true)
  return (
    <>
      <VerificationStatusCard isLoading view={parseOfferLegalVerificationView({}, 1)} onRequest={open} />
      {verificationStates.map((state, index) => (
        <VerificationStatusCard key={index} view={parseOfferLegalVerificationView(state, 1)} onRequest={open} />
      ))}
      {isSheetOpen && (
        <VerificationRequestSheet
          offerId={1}
          landRegistryNumber="WA"
          apartmentNumber=""
          onClose={() => setIsSheetOpen(false)}
        />
      )}
    </>
  )
}

const sampleReviews = [5, 5, 4, 5, 2].map((rating, id) => ({ id, rating }))

function ClosedPages() {
  const { t } = useI18n()
  const sold = { headline: t('offer.lifecycle.sold.headline'), subline: t('offer.lifecycle.sold.subline') }
  const rejected = { headline: t('offer.lifecycle.rejected.headline'), subline: t('offer.lifecycle.rejected.subline') }
  const noAction = () => {}
  return (
    <>
      <Page>
        <ClosedOfferOverlay visible reason="SOLD" {...sold} onGoBack={noAction} onBrowseSimilar={noAction} />
      </Page>
      <Page>
        <ClosedOfferOverlay visible isOwner reason="EXPIRED" {...sold} onGoBack={noAction} />
      </Page>
      <Page>
        <ClosedOfferOverlay visible reason="REJECTED" {...rejected} />
      </Page>
    </>
  )
}

const Page = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>
    <Text variant="display">Mieszkanie z ogrodem</Text>
    <Button title="Napisz" onPress={() => {}} />
    {children}
  </View>
)

export const domainShowroom: { title: string; render: () => ReactNode }[] = [
  { title: 'Currency switch', render: CurrencySwitch },
  {
    title: 'Discount',
    render: () => (
      <>
        <OfferDiscountPriceBlock discountPercent={12.5} listedPriceLabel="540 000 zł" />
        <OfferDiscountPriceBlock discountPercent={12} listedPriceLabel="540 000 zł" compact />
      </>
    ),
  },
  {
    title: 'Verified mark',
    render: () => (
      <View style={styles.badges}>
        <LegalVerifiedShieldBadge />
        <LegalVerifiedShieldBadge compact />
      </View>
    ),
  },
  { title: "Land-register check in the owner's eyes", render: VerificationCards },
  {
    title: 'Public profile',
    render: () => (
      <>
        <ProfilePublicHeader
          user={{ name: 'Jan Kowalski', role: 'AGENT', companyName: 'Dom i Ogród Nieruchomości' }}
          idLabel="ID: 42"
        />
        <ProfilePublicHeader user={{}} />
        <ProfileReputationBlock reviews={sampleReviews} reviewsCountLabel={count => `Opinie: ${count}`} />
        <ProfileReputationBlock reviews={[]} reviewsCountLabel={count => `Opinie: ${count}`} />
      </>
    ),
  },
  { title: 'Closed listings', render: ClosedPages },
]

const styles = StyleSheet.create({
  badges: { padding: 8, gap: 24 },
  page: { height: 640, padding: 16, gap: 16, borderRadius: 20, overflow: 'hidden' },
})
