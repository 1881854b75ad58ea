import { type TextKey } from '@/core/i18n'

/** The words of a `PersonCard`. */
export type PersonTexts = {
  title: TextKey
  loading?: TextKey
  /** With the `id` of the person. */
  id: TextKey
  /** With the `id` of a person without a name. */
  nameless?: TextKey
  /** Above the reviews. The rating is a single line then, else it opens to show how the stars are spread. */
  reviews?: TextKey
  noReviews: TextKey
  /** With the `id` of an author of whom nothing else is known. */
  reviewer: TextKey
  noComment: TextKey
}

export const personTexts = {
  /** On the page of a listing, and for a guest of an open house. */
  listing: {
    title: 'offer.detail.profile.title',
    loading: 'offer.detail.profile.loading',
    id: 'offer.detail.profile.idLabel',
    noReviews: 'offer.detail.profile.noReviews',
    reviewer: 'offer.detail.profile.reviewerFallback',
    noComment: 'offer.detail.profile.noComment',
  },
  /** In the profile tab. */
  profile: {
    title: 'profile.publicProfile.title',
    loading: 'profile.publicProfile.loading',
    id: 'profile.publicProfile.id',
    noReviews: 'profile.publicProfile.noReviews',
    reviewer: 'profile.publicProfile.reviewerFallback',
    noComment: 'profile.publicProfile.noComment',
  },
  /** In the list of deals. */
  deals: {
    title: 'dealroom.list.partnerCard.title',
    id: 'dealroom.list.partnerCard.systemId',
    nameless: 'dealroom.user.numbered',
    reviews: 'dealroom.list.partnerCard.recentReviews',
    noReviews: 'dealroom.list.partnerCard.noReviews',
    reviewer: 'dealroom.user.numbered',
    noComment: 'dealroom.list.partnerCard.noComment',
  },
  /** In the chat of a deal. */
  dealChat: {
    title: 'dealroom.list.partnerCard.title',
    id: 'dealroom.list.partnerCard.systemId',
    nameless: 'dealroom.user.numbered',
    reviews: 'dealroom.list.partnerCard.recentReviews',
    noReviews: 'dealroom.chat.reviewModal.empty',
    reviewer: 'dealroom.user.numbered',
    noComment: 'dealroom.chat.reviewModal.noComment',
  },
} satisfies Record<string, PersonTexts>
