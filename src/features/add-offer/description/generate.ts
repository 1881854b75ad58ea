import { type Result } from '@/core/api'
import { getAppLocale } from '@/core/i18n'
import { requestAsUser } from '@/core/query'
import { firstText } from '@/core/read'

import { type OfferDraft } from '../draft/draft'

/** Generating a text takes longer than other requests. */
const TIMEOUT_MS = 60_000

/** Has the service write the description, without `addresses` and `pinFor`, which may tell a hidden address. */
export function generateListingDescriptionWithGpt(draft: OfferDraft): Promise<Result<string>> {
  const { addresses, pinFor, ...facts } = draft
  return requestAsUser('/api/mobile/v1/offers/description/generate', {
    method: 'POST',
    body: { ...facts, locale: getAppLocale() },
    timeoutMs: TIMEOUT_MS,
    read: answer => firstText(answer, 'description'),
  })
}
