import { useEffect, useState } from 'react'

import { asRecord, isRecord, readId } from '@/core/read'
import { savedRecord } from '@/core/saved'

import { type PortalImportDraft, type Presentation } from './portalDraft'

type ImportWork = { url: string; draft: PortalImportDraft | null; presentation: Presentation }

const nothing: ImportWork = { url: '', draft: null, presentation: null }

/** `userId` keeps the import from other users of the device. */
type SavedWork = ImportWork & { userId: number }

const saved = savedRecord('nativeImport:portalDraft:v1', (stored): SavedWork | null => {
  const { userId, url, draft, presentation } = asRecord(stored)
  const id = readId(userId)
  if (id === null) return null
  return {
    userId: id,
    url: typeof url === 'string' ? url : '',
    draft: isRecord(draft) ? draft : null,
    presentation: isRecord(presentation) ? presentation : null,
  }
})

/** The current import. The device saves every change until the listing is created. */
export function useImportWork(userId: number) {
  const [work, setWork] = useState(nothing)
  const [isRestored, setIsRestored] = useState(false)
  const [isRead, setIsRead] = useState(false)

  useEffect(() => {
    let isCurrent = true
    void saved.get().then(stored => {
      if (!isCurrent) return
      if (stored?.userId === userId && (stored.url || stored.draft || stored.presentation)) {
        // A user who is already typing wants a new import.
        setWork(work => (work === nothing ? stored : work))
        setIsRestored(true)
      }
      setIsRead(true)
    })
    return () => {
      isCurrent = false
    }
  }, [userId])

  useEffect(() => {
    // Merely opening the page mustn't overwrite the saved import of another user.
    if (isRead && work !== nothing) void saved.change(() => ({ ...work, userId }))
  }, [isRead, work, userId])

  return {
    work,
    isRestored,
    change: (changes: Partial<ImportWork>) => setWork(work => ({ ...work, ...changes })),
    /** Does nothing without a draft. */
    patchDraft: (changes: PortalImportDraft) =>
      setWork(work => (work.draft ? { ...work, draft: { ...work.draft, ...changes } } : work)),
    hideRestored: () => setIsRestored(false),
    /** Deletes the saved copy. The import stays on the screen, and the next change saves it again. */
    forget: async () => {
      await saved.change(() => null)
      setIsRestored(false)
    },
  }
}
