import { type StoreApi } from 'zustand'

import { createUserCheck, onUserChange } from '@/core/session'
import { browserTabs } from '@/platform/browserTabs'

/** The state of a page that can be saved. */
type Work = { isSaving: boolean }

type Keeping<State> = {
  isUnsaved: (state: State) => boolean
  /** Called when no page will need the work again. */
  onEnd?: (work: StoreApi<State>) => void
}

/**
 * Keeps the state of a page that is left while it saves. The next visit resumes it: with the save that still runs, or
 * with all that was typed if the save has failed.
 */
export function createUnfinishedWork<State extends Work>({ isUnsaved, onEnd }: Keeping<State>) {
  const left = new Map<string, { work: StoreApi<State>; stopAsking: () => void }>()
  const takeUp = (page: string) => {
    left.get(page)?.stopAsking()
    left.delete(page)
  }
  // The next user gets no prompt about it. Running saves continue.
  onUserChange(() => {
    for (const { stopAsking } of left.values()) stopAsking()
  })
  return {
    find: (page: string) => left.get(page)?.work,
    /** For the effect of the page that shows it. */
    open: (page: string, work: StoreApi<State>) => {
      takeUp(page)
      const hasUserChanged = createUserCheck()
      return () => {
        if (!work.getState().isSaving) return onEnd?.(work)
        left.set(page, { work, stopAsking: hasUserChanged() ? () => {} : browserTabs.warnBeforeUnload() })
      }
    },
    /** `isSaving` also tells a page that is opened meanwhile, so there is one save at a time. */
    save: async <Outcome>(page: string, work: StoreApi<State>, send: () => Promise<Outcome>): Promise<Outcome> => {
      work.setState({ isSaving: true } as Partial<State>)
      const outcome = await send().finally(() => work.setState({ isSaving: false } as Partial<State>))
      if (left.get(page)?.work === work && !isUnsaved(work.getState())) {
        takeUp(page)
        onEnd?.(work)
      }
      return outcome
    },
  }
}
