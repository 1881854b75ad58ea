import { setTimeout } from 'node:timers/promises'

import { type UserRow } from '../accounts/store'
import { HttpError } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { type Service } from '../lib/service'
import { MINUTE } from '../lib/time'
import { pushAboutListing } from '../listings/listingPush'
import { createListing } from '../listings/writing/create'
import { describe } from '../listings/writing/describe'
import { mayTakeCommission } from '../listings/writing/facts'
import { type FeedListing, addressOf, findImportedListing, portalUrlOf } from './feed'
import { rememberSource } from './outsideListing'

const REMEMBERED_FOR = 30 * MINUTE

interface Selection {
  listing: FeedListing
  /** Whether to use the last picture as floor plan. */
  lastIsPlan: boolean
}

export interface Batch {
  owner: UserRow
  administratorId: number
  agentCommissionPercent: number
  selections: Selection[]
  /** The service's address as the caller sees it. */
  origin: string
}

interface Source {
  keiListingId: string
  portalUrl: string
}

interface ImportResult {
  exported: (Source & { offerId: number; publicUrl: string; editUrl: string })[]
  skipped: (Source & { reason: string; existingOfferId: number })[]
  message: string
}

/** Reports the progress. The import goes on even if the client has disconnected. */
export type OnImportEvent = (event: { type: string; [field: string]: unknown }) => void
type Report = (type: string, fields: object) => void
type Pause = () => Promise<void>

interface Job {
  key: string
  startedAt: number
  result: Promise<ImportResult>
}

/** Imports listings from the feed. `signal` aborts when the service closes. */
export function createFeedImporter(service: Service, signal: AbortSignal) {
  const { clock, settings } = service
  const pause: Pause = () =>
    setTimeout(settings.importStepMs, undefined, { signal }).catch(() => {
      throw new HttpError(503, untranslated('Serwer kończy pracę. Spróbuj ponownie za chwilę.'))
    })
  let jobs: Job[] = []
  const recentJobs = () => jobs.filter(({ startedAt }) => startedAt > clock.now() - REMEMBERED_FOR)

  /** Runs batches one after the other, so that a listing in two of them is imported once and then skipped. */
  function start(batch: Batch, tell: OnImportEvent): Promise<ImportResult> {
    tell({ type: 'connected', message: 'Połączono z importem.' })
    const previous = jobs[0]?.result.catch(() => {})
    const result = Promise.resolve(previous).then(() => importBatch(service, batch, tell, pause))
    const job = { key: keyOf(batch), startedAt: clock.now(), result }
    jobs = [job, ...recentJobs()]
    result.catch((error: unknown) => {
      // Forgets a failed batch, so that `resume` doesn't return it.
      jobs = jobs.filter(other => other !== job)
      const isExpected = error instanceof HttpError
      if (!isExpected) console.error(error)
      tell({ type: 'error', message: isExpected ? error.textIn('pl') : 'Import został przerwany.' })
    })
    return result
  }

  /** Returns the result of the same batch if it was started recently, for clients that lost the connection. */
  const resume = (batch: Batch) => recentJobs().find(({ key }) => key === keyOf(batch))?.result

  return { start, resume }
}

const keyOf = ({ owner, selections }: Batch) => [owner.id, ...selections.map(({ listing }) => listing.keiId)].join()

async function importBatch(service: Service, batch: Batch, tell: OnImportEvent, pause: Pause): Promise<ImportResult> {
  const { origin, selections } = batch
  const exported: ImportResult['exported'] = []
  const skipped: ImportResult['skipped'] = []
  tell({ type: 'batch_start', total: selections.length })
  for (const [index, selection] of selections.entries()) {
    const { listing } = selection
    const source = { keiListingId: listing.keiId, portalUrl: portalUrlOf(listing, origin) }
    const report: Report = (type, fields) => tell({ type, index, ...fields })

    report('item_start', { total: selections.length, ...source, address: addressOf(listing) })
    report('step', { step: 'check_duplicate', label: 'Sprawdzanie duplikatu…', detail: null })
    await pause()
    const existingOfferId = findImportedListing(service.db, listing)
    if (existingOfferId !== null) {
      const item = { ...source, reason: 'To ogłoszenie jest już w bazie.', existingOfferId }
      report('item_skip', item)
      skipped.push(item)
    } else {
      const offerId = await importListing(service, batch, selection, report, pause)
      const publicUrl = `${origin}/o/${offerId}`
      // The listing's page in the web app, which has the edit button.
      const editUrl = service.settings.webDir ? `${origin}/?offerId=${offerId}` : publicUrl
      const item = { ...source, offerId, publicUrl, editUrl }
      report('item_done', item)
      exported.push(item)
    }
  }
  const message = `Zaimportowano: ${exported.length}, pominięto: ${skipped.length}.`
  tell({ type: 'batch_done', message })
  tell({ type: 'result', exported, skipped, message })
  return { exported, skipped, message }
}

/** Returns the new listing's id. Everything is written at the end, so that an abort leaves nothing unfinished. */
async function importListing(
  service: Service,
  batch: Batch,
  { listing, lastIsPlan }: Selection,
  report: Report,
  pause: Pause,
): Promise<number> {
  const step = async (name: string, label: string, detail: string | null = null) => {
    report('step', { step: name, label, detail })
    await pause()
  }
  await step('fetch_portal', 'Pobieranie ogłoszenia…', listing.sourceLabel)
  await step('create_offer', 'Tworzenie oferty…')
  const texts = { title: `${listing.title}, ${listing.district}`, description: describe(listing, 'pl') }
  const before = { titleBefore: listing.title, descriptionBefore: listing.description, rewrittenByAi: false }
  const skipReason = 'Opis powstał z danych ogłoszenia.'
  report('ai_rewrite', {
    rewrite: { working: true, ...before, titleAfter: '', descriptionAfter: '', skipReason: null },
  })
  await pause()
  const after = { titleAfter: texts.title, descriptionAfter: texts.description }
  report('ai_rewrite', { rewrite: { working: false, ...before, ...after, skipReason } })

  report('floor_plan_decision', { asFloorPlan: lastIsPlan })
  await step('images', 'Kopiowanie zdjęć…')
  const imageTotal = listing.images.length
  for (let imageIndex = 1; imageIndex <= imageTotal; imageIndex++) {
    const asFloorPlan = lastIsPlan && imageIndex === imageTotal
    report('image_progress', { imageIndex, imageTotal, label: `Zdjęcie ${imageIndex}/${imageTotal}`, asFloorPlan })
    await pause()
  }
  await step('activate', 'Publikowanie…')

  const { db, clock, outbox } = service
  const { owner, administratorId, origin } = batch
  const agentCommissionPercent = mayTakeCommission(owner) ? batch.agentCommissionPercent : null
  return db.transaction(() => {
    const { id } = createListing(service, owner, { ...listing, ...texts, agentCommissionPercent }, { publish: true })
    db.update('listings', id, {
      images: JSON.stringify(lastIsPlan ? listing.images.slice(0, -1) : listing.images),
      floorPlanUrl: lastIsPlan ? listing.images.at(-1) : null,
    })
    const source = { name: listing.sourceLabel, url: portalUrlOf(listing, origin), externalId: listing.keiId }
    rememberSource(db, id, source, listing, clock.now())
    db.insert('feedImports', { keiId: listing.keiId, listingId: id })
    // The listing is published in the owner's name, so they have to know.
    pushAboutListing(outbox, id, {
      to: owner.id,
      from: administratorId,
      title: 'Twoja oferta',
      body: `Administrator opublikował na Twoim koncie ofertę „${texts.title}”.`,
    })
    return id
  })
}
