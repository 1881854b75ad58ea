import { useState } from 'react'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t, useI18n } from '@/core/i18n'
import { refetchDeal, sendDealReview } from '@/data/deals'
import { buildSharedDealReviewPayload, MAX_REVIEW_LENGTH } from '@/domain/deals'
import { haptic } from '@/platform/haptics'
import { Button, confirm, showDialog, Stars, TextField } from '@/ui'

import { useRoom } from '../chat/dealRoom'
import { saveReview } from './savedReview'

export function ReviewForm() {
  const { t } = useI18n()
  const { dealId, viewerId, peer } = useRoom()
  const [rating, setRating] = useState(0)
  const [text, setText] = useState('')

  const { isBusy, run } = useTask(async () => {
    const comment = text.trim()
    if (peer.id === null) {
      return tell('dealroom.chat.alerts.missingData', t('dealroom.chat.review.missingCounterparty'))
    }
    if (comment.length > MAX_REVIEW_LENGTH) return tell('common.error', t('dealroom.chat.review.maxLength'))
    if (!(await isConfirmed(rating, comment))) return
    const given = { dealId, targetId: peer.id, rating, review: comment, senderId: viewerId }
    const review = buildSharedDealReviewPayload(given)!
    const answer = await sendDealReview(review)
    if (!answer.ok) return tell('common.error', failureText(answer, t('dealroom.chat.review.saveFailed')))
    await saveReview(review)
    haptic('success')
    void refetchDeal(dealId)
  })
  return (
    <>
      <Stars rating={rating} onChange={setRating} size={30} disabled={isBusy} />
      <TextField
        placeholder={t('dealroom.chat.finalized.reviewPlaceholder')}
        value={text}
        onChangeText={setText}
        disabled={isBusy}
        multiline
        rows={3}
      />
      <Button
        title={t('dealroom.chat.finalized.submitReview')}
        disabled={rating === 0}
        isBusy={isBusy}
        onPress={() => void run()}
      />
    </>
  )
}

const isConfirmed = (rating: number, comment: string) =>
  confirm({
    title: t('dealroom.chat.review.confirmTitle'),
    text: t('dealroom.chat.review.confirmBody', {
      rating,
      comment: t(comment ? 'dealroom.chat.review.commentAdded' : 'dealroom.chat.review.commentNone'),
    }),
    yes: t('dealroom.chat.review.confirmSend'),
    no: t('common.back'),
  })

const tell = (title: 'common.error' | 'dealroom.chat.alerts.missingData', text: string) =>
  void showDialog({ title: t(title), text })
