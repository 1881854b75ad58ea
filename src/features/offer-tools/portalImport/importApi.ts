import { type Result } from '@/core/api'
import { requestAsUser } from '@/core/query'
import { asRecord, isRecord, readId, readText } from '@/core/read'
import { invalidateListings } from '@/data/listing'

import { type PortalImportDraft, type Presentation } from './portalDraft'

/** The service loads the portal's page, or creates a listing with all of its photos. */
const TIMEOUT_MS = 60_000

type Analysis = { draft: PortalImportDraft | null; presentation: Presentation }

const recordOrNull = (value: unknown) => (isRecord(value) ? value : null)

export const analyseLink = (url: string): Promise<Result<Analysis>> =>
  requestAsUser(
    ['pro', 'admin'].map(area => ({ path: `/api/mobile/v1/${area}/otodom-import`, method: 'POST', body: { url } })),
    {
      timeoutMs: TIMEOUT_MS,
      read: answer => {
        const { success, draft, presentation } = asRecord(answer)
        return success === true ? { draft: recordOrNull(draft), presentation: recordOrNull(presentation) } : null
      },
    },
  )

export type CreatedListing = { /** Null when the service doesn't tell it. */ offerId: number | null; message: string }

export async function createFromDraft(draft: PortalImportDraft): Promise<Result<CreatedListing>> {
  const answer = await requestAsUser('/api/mobile/v1/pro/otodom-import/create', {
    method: 'POST',
    body: { draft, rightsConfirmed: true },
    timeoutMs: TIMEOUT_MS,
    read: answer => {
      const { success, offerId, message } = asRecord(answer)
      return success === true ? { offerId: readId(offerId), message: readText(message) } : null
    },
  })
  // The listing may exist even if the response was lost.
  invalidateListings()
  return answer
}
