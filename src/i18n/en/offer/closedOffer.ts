export const lifecycle = {
  archived: {
    headline: 'Listing ended',
    subline: 'The owner has withdrawn this listing. Messages and proposals are blocked.',
  },
  closed: {
    headline: 'Listing ended',
    subline: 'This listing is no longer on the market.',
  },
  offMarket: {
    headline: 'Listing off market',
    subline: 'This property is not for sale or rent at the moment.',
  },
  sold: {
    headline: 'Property sold',
    subline: 'The sale has gone through — this listing is no longer available.',
  },
  finalized: {
    headline: 'Transaction finalized',
    subline: 'The sale is closed. The listing has moved to the archive.',
  },
  completed: {
    headline: 'Transaction closed',
    subline: 'This listing is no longer available — the process has ended.',
  },
  done: {
    headline: 'Transaction closed',
    subline: 'This listing is no longer available — the process has ended.',
  },
  expired: {
    headline: 'Listing expired',
    subline: 'This listing’s publication period is over. You will find active listings on Radar.',
  },
  rejected: {
    headline: 'Listing rejected',
    subline: 'This listing did not pass moderation and is not public.',
  },
  inactive: {
    headline: 'Listing inactive',
    subline: 'The owner has temporarily taken this listing down.',
  },
  cancelled: {
    headline: 'Listing cancelled',
    subline: 'This listing was cancelled and is no longer available.',
  },
  canceled: {
    headline: 'Listing cancelled',
    subline: 'This listing was cancelled and is no longer available.',
  },
}

export const closedOverlay = {
  eyebrow: 'LISTING STATUS',
  backToPanel: 'Back to dashboard',
  backToRadar: 'Back to Radar',
  similarOffers: 'Similar listings',
  ownerHeadlines: {
    SOLD: 'Your property has been sold',
    ARCHIVED: 'Your listing has ended',
    EXPIRED: 'Your listing has expired',
    REJECTED: 'Your listing was rejected',
    INACTIVE: 'Your listing is inactive',
    UNKNOWN_CLOSED: 'Your listing has ended',
  },
  ownerSublines: {
    SOLD: 'The sale has gone through. Buyers no longer see this listing.',
    EXPIRED: 'The publication period is over and the listing has left Radar — you can restore it in My listings.',
    ARCHIVED: 'You withdrew this listing. It no longer accepts messages or new proposals.',
    REJECTED: 'This listing did not pass moderation and is not public.',
    INACTIVE: 'The owner has temporarily taken this listing down.',
    UNKNOWN_CLOSED: 'This listing is not visible on the market.',
  },
  ownerFineprint: {
    SOLD: 'The sale is closed. The listing stays in the archive as proof of the transaction.',
    EXPIRED: 'The publication period is over. You can restore the listing for another {{days}} in My listings.',
    default: 'This listing is not visible on the market. You can manage it or publish it again in My listings.',
  },
  viewerFineprint: {
    SOLD: 'This property has been sold. You can no longer send messages or proposals.',
    default: 'This listing no longer accepts messages or proposals. You will find active listings on Radar.',
  },
}
