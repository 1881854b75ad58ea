/*
 * Computes the progress of a batch import from the service's events, as plain values without side
 * effects. `beginImport` makes one item per listing, and `applyEvent` takes the progress and an
 * event and returns the next progress, which the store in importRun.ts keeps. Events during the
 * run name a listing by its position, so items must stay in the order of the listings sent. The
 * final `result` event settles whatever is still open, this time by URL. The percentages are
 * derived from the items on demand and aren't stored.
 */
import { asRecord, type JsonRecord, readText } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

import { formatCount } from '../shared/formatCount'
import { type FeedListing, type Imported, readImported, readReason, readRewrite, type Rewrite } from './feedRecords'

/** Import steps of each listing, in order. */
export const importSteps = [
  { id: 'check_duplicate', title: 'Duplikat' },
  { id: 'fetch_portal', title: 'Portal' },
  { id: 'create_offer', title: 'Oferta' },
  { id: 'images', title: 'Zdjęcia' },
  { id: 'activate', title: 'Publikacja' },
] as const

/**
 * Gives -1 for an unknown id, so text from the service has to be clamped before it is used as a
 * step.
 */
const numberOf = (step: string) => importSteps.findIndex(({ id }) => id === step)
const CREATE = numberOf('create_offer')
export const PHOTOS = numberOf('images')

/** Import progress of a listing. */
export type ImportItem = {
  portalUrl: string
  address: string
  status: 'pending' | 'active' | 'done' | 'skipped'
  /** Index of the current step; earlier ones are done. */
  step: number
  label: string
  detail: string
  photos: { number: number; total: number; isPlan: boolean } | null
  rewrite: Rewrite | null
  imported: Imported | null
  /** Why the listing was skipped. */
  reason: string
}

export type ImportProgress = { summary: string; items: readonly ImportItem[] }

/**
 * The first listing starts as active, so something is seen to move before the first event arrives.
 */
export function beginImport(listings: readonly FeedListing[]): ImportProgress {
  const items = listings.map(({ portalUrl, address }, index): ImportItem => ({
    portalUrl,
    address,
    detail: '',
    reason: '',
    step: 0,
    photos: null,
    rewrite: null,
    imported: null,
    status: index === 0 ? 'active' : 'pending',
    label: index === 0 ? 'Sprawdzanie duplikatu…' : 'Oczekuje w kolejce…',
  }))
  return { summary: 'Rozpoczynam import…', items }
}

/**
 * Merged over the item: a field left out keeps its value, so `photos` and `rewrite` outlive the
 * step that set them.
 */
type Change = Partial<ImportItem>

const done = (json: JsonRecord): Change => ({
  status: 'done',
  label: 'Gotowe',
  detail: '',
  imported: readImported(json),
})
const skipped = (reason: string): Change => ({ status: 'skipped', label: 'Pominięto', detail: '', reason })

/** Changes to a listing's progress, by event type. */
const itemChanges: Record<string, (event: JsonRecord) => Change> = {
  item_start: () => ({ status: 'active', label: 'Start…' }),
  // An unknown step counts as the first one: -1 becomes 0.
  step: ({ step, label, detail }) => ({
    status: 'active',
    step: Math.max(0, numberOf(readText(step))),
    label: readText(label),
    detail: readText(detail),
  }),
  ai_rewrite: event => {
    const rewrite = readRewrite(event.rewrite)
    return {
      status: 'active',
      step: CREATE,
      rewrite,
      label: rewrite.isWorking ? 'AI przepisuje opis…' : 'Opis gotowy',
      detail: rewrite.isWorking ? 'GPT' : rewrite.isByAi ? 'AI ✓' : 'reguły',
    }
  },
  image_progress: ({ imageIndex, imageTotal, label, asFloorPlan }) => {
    const photos = {
      number: readNumberOrZero(imageIndex),
      total: readNumberOrZero(imageTotal),
      isPlan: asFloorPlan === true,
    }
    return {
      status: 'active',
      step: PHOTOS,
      photos,
      label: photos.isPlan ? `Zdjęcie ${photos.number}/${photos.total} (rzut)` : readText(label),
      detail: photos.isPlan ? 'Ostatnie zdjęcie zapisywane jako rzut mieszkania' : '',
    }
  },
  // Sets no status or step, so a listing that is still waiting goes on waiting.
  floor_plan_decision: ({ asFloorPlan }) => ({
    detail: asFloorPlan ? 'Ostatnie zdjęcie zostanie zapisane jako rzut' : 'Ostatnie zdjęcie trafi do galerii',
  }),
  item_done: done,
  item_skip: event => skipped(readReason(event)),
}

const isSettled = ({ status }: ImportItem) => status === 'done' || status === 'skipped'

/** Returns the progress after an event. Listings that are done or skipped don't change any more. */
export function applyEvent(progress: ImportProgress, event: JsonRecord): ImportProgress {
  const type = readText(event.type)
  const message = readText(event.message)
  if (type === 'batch_start') {
    const listings = formatCount(readNumberOrZero(event.total), 'ogłoszenia', 'ogłoszeń', 'ogłoszeń')
    return { ...progress, summary: `Import ${listings}…` }
  }
  // Builds the progress anew from its two fields. The store merges it shallowly, so `isRunning`
  // and `isShown` survive.
  if (type === 'result') return { summary: message || 'Import zakończony.', items: settleAll(progress.items, event) }
  // These concern the whole batch. Without a message, the same object is returned and the previous
  // summary stays.
  if (['connected', 'disconnected', 'batch_done', 'error'].includes(type)) {
    return message ? { ...progress, summary: message } : progress
  }
  const change = itemChanges[type]
  if (!change) return progress
  // The comparison is strict, so an index sent as text, such as '0', matches no listing.
  const items = progress.items.map((item, index) =>
    index === event.index && !isSettled(item) ? { ...item, ...change(event) } : item,
  )
  return { ...progress, items }
}

/** Finds listings by URL, because the result has an order of its own. */
function settleAll(items: readonly ImportItem[], result: JsonRecord): readonly ImportItem[] {
  const entryOf = (list: unknown, { portalUrl }: ImportItem) =>
    Array.isArray(list) ? list.map(asRecord).find(entry => readText(entry.portalUrl) === portalUrl) : undefined
  return items.map(item => {
    if (isSettled(item)) return item
    // Looked up before the skipped ones, so a listing named in both lists counts as done.
    const exported = entryOf(result.exported, item)
    if (exported) return { ...item, ...done(exported) }
    const left = entryOf(result.skipped, item)
    // A listing in neither list is skipped too, so none stays active after the result.
    return { ...item, ...skipped(left ? readReason(left) : 'Import zakończony bez tej pozycji') }
  })
}

export const countItems = (items: readonly ImportItem[], status: ImportItem['status']) =>
  items.filter(item => item.status === status).length

const WAITING_PERCENT = 3
const MAX_UNDER_WAY = 98

export function percentOf(item: ImportItem): number {
  if (isSettled(item)) return 100
  if (item.status === 'pending') return WAITING_PERCENT
  // A step counts 0.35 from its start, and the photo step adds the share of photos. At step 3 with
  // photo 5 of 10, (3 + 0.35 + 0.5) / 5 gives 77. Photos are ignored at later steps, where they
  // are still set, and a total of 0 is never divided by. The cap matters if the photo number
  // exceeds the total: 100 is left to settled listings.
  const { step, photos } = item
  const ofPhotos = step === PHOTOS && photos?.total ? photos.number / photos.total : 0
  return Math.min(MAX_UNDER_WAY, Math.round(((step + 0.35 + ofPhotos) / importSteps.length) * 100))
}

/**
 * Skipped listings count as 100 here, so a batch reaches 100 even if nothing was imported. No
 * listings give 0, not NaN.
 */
export const overallPercent = (items: readonly ImportItem[]): number =>
  items.length ? Math.round(items.reduce((sum, item) => sum + percentOf(item), 0) / items.length) : 0
