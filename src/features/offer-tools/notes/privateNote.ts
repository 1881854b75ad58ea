import { type Failure, failureText, request, type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { requestAsUser, userQueryCache, useUserQuery } from '@/core/query'
import { asRecord, isRecord, readText, readTime } from '@/core/read'
import { parseMaybeJson } from '@/core/values'

/** The owner's private note on a listing, and details of its import. */
export type OfferPrivateNote = {
  userNote: string
  source: string
  sourceUrl: string
  sourceId: string
  /** Null until the link has been checked. */
  isSourceActive: boolean | null
  /** In ms since 1970; 0 if never checked. */
  checkedAt: number
  original: OriginalListing
}

type OriginalListing = {
  title: string
  /** A number if the import could parse it. */
  floor: unknown
  contact: { name: string; phone: string; address: string } | null
  description: string
}

export function readPrivateNote(answer: unknown): OfferPrivateNote | null {
  const { success, note } = asRecord(answer)
  if (success !== true) return null
  const { userNote, importSource, importExternalUrl, importExternalId, importSnapshotJson, ...check } = asRecord(note)
  return {
    userNote: readText(userNote),
    source: readText(importSource),
    sourceUrl: readText(importExternalUrl),
    sourceId: readText(importExternalId),
    isSourceActive: typeof check.sourceIsActive === 'boolean' ? check.sourceIsActive : null,
    checkedAt: readTime(check.sourceLastCheckAt),
    original: readOriginal(importSnapshotJson),
  }
}

function readOriginal(snapshot: unknown): OriginalListing {
  const { titleOriginal, fullDraft, contactHints, descriptionOriginalText, descriptionOriginalHtml } =
    parseMaybeJson(snapshot)
  const { agencyName, phone, address } = asRecord(contactHints)
  return {
    title: readText(titleOriginal),
    floor: asRecord(fullDraft).floor ?? null,
    contact: isRecord(contactHints)
      ? { name: readText(agencyName), phone: readText(phone), address: readText(address) }
      : null,
    description: readText(descriptionOriginalText) || withoutTags(readText(descriptionOriginalHtml)),
  }
}

const withoutTags = (html: string) =>
  html
    .replace(/<[^>]*>|&nbsp;/gi, ' ')
    .replace(/\s+/g, ' ')
    .trim()

const keyOf = (offerId: number) => ['privateNote', offerId] as const
const pathOf = (offerId: number) => `/api/mobile/v1/offers/${offerId}/private-note`

export const usePrivateNote = (offerId: number | null) =>
  useUserQuery({
    key: keyOf(offerId ?? 0),
    load: ({ token }, signal) => request(pathOf(offerId!), { token, signal, read: readPrivateNote }),
    during: 'mounted',
    enabled: offerId !== null,
  })

/** An empty text deletes the note. */
export async function savePrivateNote(offerId: number, text: string): Promise<Result<OfferPrivateNote>> {
  const userNote = text.trim()
  const known = userQueryCache<OfferPrivateNote>(...keyOf(offerId))
  const answer = await requestAsUser(pathOf(offerId), { method: 'POST', body: { userNote }, read: readPrivateNote })
  if (answer.ok) known.update(note => ({ ...note, userNote }))
  return answer
}

export function loadFailureText(failure: Failure): string {
  if (failure.text) return failure.text
  if (failure.status === 404) return t('offer.note.notFound')
  if (failure.status === 403) return t('offer.note.forbidden')
  return failureText(failure, t('offer.note.loadFailed'))
}
