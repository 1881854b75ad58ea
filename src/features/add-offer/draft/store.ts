import { create } from 'zustand'

import { onUserChange, useAuthStore } from '@/core/session'
import { browserTabs } from '@/platform/browserTabs'

import { emptyDraft, hasAddOfferDraftProgress, type OfferDraft } from './draft'

type OfferState = {
  /** 0 until the wizard has shown a step. */
  currentStep: number
  draft: OfferDraft
  /** Set after a publication. The wizard then restarts at its first step, unless something has been entered since. */
  needsFreshAddOfferEntry: boolean
  /** Returns whether the wizard may open a step. If not, the gate handles the navigation itself. */
  navigationGate: ((step: number) => boolean) | null
  setCurrentStep: (step: number) => void
  updateDraft: (patch: Partial<OfferDraft>) => void
  resetDraft: () => void
  clearFreshAddOfferEntry: () => void
  setNavigationGate: (gate: OfferState['navigationGate']) => void
}

/** The wizard's draft, in memory only, because its photo files may be gone after a restart. */
export const useOfferStore = create<OfferState>()((set, get) => ({
  currentStep: 0,
  draft: emptyDraft,
  needsFreshAddOfferEntry: false,
  navigationGate: null,
  setCurrentStep: currentStep => {
    if (get().currentStep !== currentStep) set({ currentStep })
  },
  updateDraft: patch => {
    const { draft } = get()
    const keys = Object.keys(patch) as (keyof OfferDraft)[]
    if (keys.some(key => !Object.is(patch[key], draft[key]))) set({ draft: { ...draft, ...patch } })
  },
  resetDraft: () => set({ currentStep: 0, draft: emptyDraft, needsFreshAddOfferEntry: true }),
  clearFreshAddOfferEntry: () => set({ needsFreshAddOfferEntry: false }),
  setNavigationGate: navigationGate => set({ navigationGate }),
}))

let stopAsking: (() => void) | null = null

useOfferStore.subscribe(({ draft }) => {
  const hasProgress = hasAddOfferDraftProgress(draft)
  if (hasProgress === (stopAsking !== null)) return
  stopAsking?.()
  stopAsking = hasProgress ? browserTabs.warnBeforeUnload() : null
})

/** The draft is kept until its owner signs in again. A guest's draft goes to the next user who signs in. */
let ownerId = useAuthStore.getState().user?.id ?? null

onUserChange(userId => {
  const { draft, resetDraft } = useOfferStore.getState()
  if (userId === null) {
    if (!hasAddOfferDraftProgress(draft)) ownerId = null
    return
  }
  if (ownerId !== null && ownerId !== userId) resetDraft()
  ownerId = userId
})
