import { type Offer } from '../listings/offer'
import { escapeHtml, page } from './html'

/** "450 000 zł", with spaces that don't break. */
export const priceText = (amount: number, currency: 'PLN' | 'EUR') =>
  `${String(amount).replace(/\B(?=(\d{3})+$)/g, '\u00a0')}\u00a0${currency === 'EUR' ? '€' : 'zł'}`

export function listingPage(offer: Offer, origin: string): string {
  const title = escapeHtml(offer.title)
  const price = priceText(offer.price, offer.priceCurrency)
  const place = escapeHtml([offer.district, offer.city].join(', '))
  const picture = offer.images[0] && escapeHtml(origin + offer.images[0])
  const preview = `<meta property="og:title" content="${title} — ${price}">
<meta property="og:type" content="website">${picture ? `\n<meta property="og:image" content="${picture}">` : ''}`
  return page(
    offer.title,
    `${picture ? `<img src="${picture}" alt="">` : ''}
<h1>${title}</h1>
<p class="price">${price}${offer.transactionType === 'RENT' ? ' / mies.' : ''}</p>
<p class="quiet">${place} · ${String(offer.area).replace('.', ',')} m²</p>
<a class="button" href="brontavi://o/${offer.id}">Otwórz w aplikacji</a>`,
    preview,
  )
}
