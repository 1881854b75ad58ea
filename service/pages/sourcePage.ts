import { type FeedListing, addressOf } from '../imports/feed'
import { escapeHtml, page } from './html'
import { showListing } from './listingPage'

/** The sample source page of a listing from the import feed. */
export const sourcePage = (listing: FeedListing) =>
  page(
    listing.title,
    `${showListing(listing, addressOf(listing))}
<p class="quiet">Przykładowe ogłoszenie źródłowe ${escapeHtml(listing.keiId)}.</p>`,
  )
