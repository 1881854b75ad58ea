import { type TextKey } from '@/core/i18n'

/** Text keys of a `PersonCard`. */
export type PersonTexts = {
  title: TextKey
  loading?: TextKey
  /** Contains the person's `id`. */
  id: TextKey
  /** Replaces a missing name; contains the person's `id`. */
  nameless?: TextKey
  /**
   * Heading of the reviews. With it, the rating is a single line; without it, a card that expands to the star
   * distribution.
   */
  reviews?: TextKey
  noReviews: TextKey
  /** Replaces an author's missing name; contains the author's `id`. */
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
