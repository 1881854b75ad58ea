import { useEffect, useState } from 'react'

import { asRecord, isRecord, readId } from '@/core/read'
import { savedRecord } from '@/core/saved'

import { type PortalImportDraft, type Presentation } from './portalDraft'

/** What is being imported. */
type ImportWork = { url: string; draft: PortalImportDraft | null; presentation: Presentation }

const nothing: ImportWork = { url: '', draft: null, presentation: null }

/** Together with whose it is: nobody else ever gets it. */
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

/** The device keeps every change until a listing has been made of it. */
export function useImportWork(userId: number) {
  const [work, setWork] = useState(nothing)
  const [isRestored, setIsRestored] = useState(false)
  const [isRead, setIsRead] = useState(false)

  useEffect(() => {
    let isCurrent = true
    void saved.get().then(stored => {
      if (!isCurrent) return
      if (stored?.userId === userId && (stored.url || stored.draft || stored.presentation)) {
        // Whoever is already typing wants something new.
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
    // A mere visit doesn't take the place of what somebody else has left.
    if (isRead && work !== nothing) void saved.change(() => ({ ...work, userId }))
  }, [isRead, work, userId])

  return {
    work,
    isRestored,
    change: (changes: Partial<ImportWork>) => setWork(work => ({ ...work, ...changes })),
    /** While there is no draft, there is nothing to correct. */
    patchDraft: (changes: PortalImportDraft) =>
      setWork(work => (work.draft ? { ...work, draft: { ...work.draft, ...changes } } : work)),
    hideRestored: () => setIsRestored(false),
    /** It stays on the screen, and is kept again from the next change on. */
    forget: async () => {
      await saved.change(() => null)
      setIsRestored(false)
    },
  }
}
