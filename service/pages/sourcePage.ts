import { type FeedListing, addressOf } from '../imports/feed'
import { toHtml } from '../imports/outsideListing'
import { escapeHtml, page } from './html'
import { priceText } from './listingPage'

/** A listing of the import feed as its portal would show it. */
export const sourcePage = (listing: FeedListing, origin: string) =>
  page(
    listing.title,
    `<h1>${escapeHtml(listing.title)}</h1>
<p class="price">${priceText(listing.price, 'PLN')}${listing.transactionType === 'RENT' ? ' / mies.' : ''}</p>
<p class="quiet">${escapeHtml(addressOf(listing))} · ${String(listing.area).replace('.', ',')} m²</p>
${toHtml(listing.description)}
${listing.images.map(image => `<p><img src="${escapeHtml(origin + image)}" alt=""></p>`).join('\n')}
<p><small>Przykładowe ogłoszenie źródłowe ${escapeHtml(listing.keiId)}.</small></p>`,
  )
