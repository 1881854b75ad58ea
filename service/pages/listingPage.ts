import { formatOfferDescriptionForDisplay } from '@/domain/descriptionText'

import { type Offer } from '../listings/offer'
import { placeText, priceText } from '../listings/rules'
import { button, escapeHtml, page, toHtml } from './html'

interface Shown {
  title: string
  description: string
  transactionType: string
  propertyType: string
  price: number
  priceCurrency: string
  area: number
  rooms: number | null
  floor: number | null
  yearBuilt: number | null
  images: readonly string[]
}

const KINDS: Record<string, string> = { FLAT: 'Mieszkanie', HOUSE: 'Dom', PLOT: 'Działka', PREMISES: 'Lokal użytkowy' }

export function showListing(listing: Shown, place: string): string {
  const isRent = listing.transactionType === 'RENT'
  const facts = [
    ['Powierzchnia', `${String(listing.area).replace('.', ',')} m²`],
    ['Pokoje', listing.rooms],
    ['Piętro', listing.floor === 0 ? 'parter' : listing.floor],
    ['Rok budowy', listing.yearBuilt],
  ]
  const known = facts.filter(([, value]) => value !== null)
  const description = formatOfferDescriptionForDisplay(listing.description)
  return `<div class="gallery">${listing.images.map(path => `<img src="${escapeHtml(path)}" alt="">`).join('')}</div>
<section class="card listing">
<span class="tag">${KINDS[listing.propertyType]} ${isRent ? 'do wynajęcia' : 'na sprzedaż'}</span>
<p class="price">${priceText(listing.price, listing.priceCurrency)}${isRent ? ' / mies.' : ''}</p>
<h1>${escapeHtml(listing.title)}</h1>
<p class="quiet">${escapeHtml(place)}</p>
<dl>${known.map(([name, value]) => `<div><dt>${name}</dt><dd>${value}</dd></div>`).join('')}</dl>
</section>
${description ? `<section class="card typed">${toHtml(description)}</section>` : ''}`
}

/** The page behind shared links. Opens the listing in the app, or in the web build if there is one. */
export function listingPage(offer: Offer, origin: string, hasWebBuild: boolean): string {
  const price = priceText(offer.price, offer.priceCurrency)
  const picture = offer.images[0] && `<meta property="og:image" content="${escapeHtml(origin + offer.images[0])}">`
  const webButton = hasWebBuild ? button(`/?offerId=${offer.id}`, 'Otwórz w przeglądarce') : ''
  return page(
    offer.title,
    `${showListing(offer, placeText(offer.district, offer.city) || offer.localityCountry)}
<div class="bar">${button(`brontavi://o/${offer.id}`, 'Otwórz w aplikacji')}${webButton}</div>`,
    `<meta property="og:type" content="website">
<meta property="og:title" content="${escapeHtml(offer.title)} — ${price}">
${picture ?? ''}`,
  )
}
