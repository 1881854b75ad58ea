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

/** The last import. It goes on when its page is left, and whoever comes back sees how far it is. */
export const useImportRun = create<ImportRun>()(() => none)

onUserChange(() => useImportRun.setState(none))

export const hideImport = () => useImportRun.setState({ isShown: false })

let lastRun = 0

/** One at a time. True when the service has told how it ended, for better or worse. */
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
    // Somebody else may have signed in meanwhile.
    if (isCurrent()) useImportRun.setState(progress => applyEvent(progress, event))
  })
  if (!isCurrent()) return false
  const { items } = useImportRun.getState()
  const imported = items.flatMap(item => item.imported?.offerId ?? [])
  useImportRun.setState({ isRunning: false })
  if (!answer.ok) useImportRun.setState({ summary: consoleFailureText(answer, 'Eksport nie powiódł się') })
  haptic(!answer.ok ? 'error' : countItems(items, 'done') > 0 ? 'success' : 'warning')
  // Nobody has seen them yet: one is enough for the lists to ask anew.
  if (imported[0]) invalidateListing(imported[0])
  return answer.ok
}
