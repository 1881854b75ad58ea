import { type AppLocale, localeToDateFormat, t } from '@/core/i18n'
import { firstFilled } from '@/core/read'
import { type Offer } from '@/domain/listing'

/** The day on which the listing was published, written as the language does. */
export function formatOfferPublishDate(offer: Offer, language: AppLocale): string {
  const { publishedAt, published_at, publicationDate, createdAt, created_at } = offer
  const published = firstFilled(publishedAt, published_at, publicationDate, createdAt, created_at)
  const date = new Date(published as string)
  if (Number.isNaN(date.getTime())) return t('radar.home.publishDateEmpty')
  return t('radar.home.publishDate', { date: date.toLocaleDateString(localeToDateFormat(language)) })
}
