import { create } from 'zustand'

import { currentSession } from '@/core/query'
import { onUserChange } from '@/core/session'
import { invalidateListing } from '@/data/listing'
import { haptic } from '@/platform/haptics'

import { consoleFailureText } from '../shared/consoleFailureText'
import { exportListings, type ExportRequest } from './feedApi'
import { type FeedListing } from './feedRecords'
import { applyEvent, beginImport, countItems, type ImportProgress } from './importProgress'

type ImportRun = ImportProgress & { isRunning: boolean; isShown: boolean }

const none: ImportRun = { summary: '', items: [], isRunning: false, isShown: false }

/** The latest import. It goes on when its page closes, and a reopened page shows its progress. */
export const useImportRun = create<ImportRun>()(() => none)

onUserChange(() => useImportRun.setState(none))

export const hideImport = () => useImportRun.setState({ isShown: false })

let lastRun = 0

/** Runs one import at a time. Returns true if the service has reported a result, even if it skipped listings. */
export async function importListings(
  listings: readonly FeedListing[],
  request: Omit<ExportRequest, 'selections'>,
): Promise<boolean> {
  const session = currentSession()
  if (!session || useImportRun.getState().isRunning) return false
  const run = ++lastRun
  const isCurrent = () => run === lastRun && useImportRun.getState().isRunning
  const selections = listings.map(({ keiId, portalUrl, address }) => ({ keiId, portalUrl, address }))
  useImportRun.setState({ ...beginImport(listings), isRunning: true, isShown: true })
  haptic('heavy')

  const answer = await exportListings({ ...request, selections }, session.token, event => {
    // Another user may have signed in meanwhile.
    if (isCurrent()) useImportRun.setState(progress => applyEvent(progress, event))
  })
  if (!isCurrent()) return false
  const { items } = useImportRun.getState()
  const imported = items.flatMap(item => item.imported?.offerId ?? [])
  useImportRun.setState({ isRunning: false })
  if (!answer.ok) useImportRun.setState({ summary: consoleFailureText(answer, 'Eksport nie powiódł się') })
  haptic(!answer.ok ? 'error' : countItems(items, 'done') > 0 ? 'success' : 'warning')
  // One id is enough to refetch the lists, and the new listings themselves aren't cached yet.
  if (imported[0]) invalidateListing(imported[0])
  return answer.ok
}
