import { type StoreApi } from 'zustand'

import { onUserChange, createUserCheck } from '@/core/session'
import { browserTabs } from '@/platform/browserTabs'

/** What an owner changes on a page. */
type Work = { isSaving: boolean }

type Keeping<State> = {
  isUnsaved: (state: State) => boolean
  /** Its page won't come back to it. */
  onEnd?: (work: StoreApi<State>) => void
}

/**
 * A page may be left while it saves. Until everything has been saved, the work waits here, and the next opening of the page
 * takes it up: with the save that still runs, or with all that was typed when that has failed.
 */
export function createUnfinishedWork<State extends Work>({ isUnsaved, onEnd }: Keeping<State>) {
  const left = new Map<string, { work: StoreApi<State>; stopAsking: () => void }>()
  const takeUp = (page: string) => {
    left.get(page)?.stopAsking()
    left.delete(page)
  }
  // Nobody asks the next user about it. What is on its way is saved all the same.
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
    /** One save at a time, whichever page has begun it. */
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
