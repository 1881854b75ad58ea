import { API_URL } from '@/core/serviceOrigin'
import { settings } from '@/settings'

/** Origin of the service's web pages. */
export const SITE_ORIGIN = siteOriginOf(API_URL) || settings.siteOrigin

/** The service's URL may end in the path of its API, which web pages don't have. */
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
