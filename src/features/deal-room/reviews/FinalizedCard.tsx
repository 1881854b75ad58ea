import Check from 'lucide-react-native/icons/check'
import Star from 'lucide-react-native/icons/star'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type DealReview } from '@/domain/deals'
import { Banner, Card, InfoRow, Stars, Text } from '@/ui'

import { hasPeerGone, nameOfPeer, useRoom } from '../chat/dealRoom'
import { ReviewForm } from './ReviewForm'
import { useDealReviews } from './useDealReviews'

/** Shown after the sale: the reviews of both sides. */
export function FinalizedCard({ onOpenPerson }: { onOpenPerson: (id: number) => void }) {
  const { t } = useI18n()
  const room = useRoom()
  const { hasOwnReview, partnerReview, isPartnerReviewUnlocked } = useDealReviews(room)
  const { peer } = room
  const isGone = hasPeerGone(peer)
  return (
    <Card style={styles.card}>
      <Text variant="title">{t('dealroom.chat.finalized.title')}</Text>
      {isGone ? (
        <Text variant="caption">{nameOfPeer(peer)}</Text>
      ) : (
        <>
          <Text variant="caption">{t('dealroom.chat.finalized.subtitle')}</Text>
          <Text variant="overline">{t('dealroom.chat.finalized.reviewTargetLabel')}</Text>
          <InfoRow
            icon={Star}
            title={nameOfPeer(peer)}
            subtitle={t('dealroom.chat.finalized.reviewTargetHint')}
            onPress={peer.id === null ? undefined : () => onOpenPerson(peer.id!)}
          />
          {hasOwnReview ? (
            <Banner tone="success" icon={Check}>
              {t('dealroom.chat.finalized.reviewSuccess')}
            </Banner>
          ) : (
            <ReviewForm />
          )}
        </>
      )}
      {partnerReview && isPartnerReviewUnlocked && <PartnerReview review={partnerReview.review!} />}
      {partnerReview && !isPartnerReviewUnlocked && (
        <Text variant="caption">{t('dealroom.chat.finalized.partnerReviewLocked')}</Text>
      )}
      {!partnerReview && !isGone && <Text variant="caption">{t('dealroom.chat.finalized.partnerReviewMissing')}</Text>}
    </Card>
  )
}

function PartnerReview({ review: { rating, review } }: { review: DealReview }) {
  const { t } = useI18n()
  return (
    <>
      <Text variant="overline">{t('dealroom.chat.finalized.partnerReviewTitle')}</Text>
      <Stars rating={rating} />
      {Boolean(review) && <Text>{`„${review}”`}</Text>}
    </>
  )
}

const styles = StyleSheet.create({ card: { gap: 12 } })
