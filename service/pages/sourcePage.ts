import { type FeedListing, addressOf } from '../imports/feed'
import { escapeHtml, page } from './html'
import { showListing } from './listingPage'

/** A listing of the import feed as its portal would show it. */
export const sourcePage = (listing: FeedListing) =>
  page(
    listing.title,
    `${showListing(listing, addressOf(listing))}
<p class="quiet">Przykładowe ogłoszenie źródłowe ${escapeHtml(listing.keiId)}.</p>`,
  )
