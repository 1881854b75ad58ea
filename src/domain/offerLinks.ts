import { API_URL } from '@/core/serviceOrigin'
import { settings } from '@/settings'

/** Where the service's web pages are. */
export const SITE_ORIGIN = siteOriginOf(API_URL) || settings.siteOrigin

/** A service address may end in the path of its interface, which no web page has. */
export function siteOriginOf(serviceOrigin: string): string {
  return serviceOrigin.replace(/\/+$/, '').replace(/(?<!\/)\/api(\/.*)?$/i, '')
}

export const buildOfferLandingPageUrl = (offerId: number | string) =>
  `${SITE_ORIGIN}/o/${encodeURIComponent(String(offerId).trim())}`

export type OfferShareMessage = { message: string; url: string }

export function buildOfferShareMessage({
  title,
  priceLine,
  offerId,
}: {
  title: string
  priceLine: string
  offerId: number | string
}): OfferShareMessage {
  const url = buildOfferLandingPageUrl(offerId)
  const about = `Brontavi™ — oferty, negocjacje Dealroom i czat w jednym miejscu. Ten link działa z wiadomości, maila i social media · ${settings.siteOrigin}`
  return { message: [`${title.trim()} — ${priceLine.trim()}`, '', url, '', about].join('\n'), url }
}
