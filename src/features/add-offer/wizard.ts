import { create } from 'zustand'

import { t } from '@/core/i18n'

// The pages of the wizard are still to be built. Until then its draft stays empty, and no step asks for anything.

export type OfferDraft = Record<string, unknown>

type OfferState = {
  /** 0 until the wizard has shown a step. */
  currentStep: number
  draft: OfferDraft
  needsFreshAddOfferEntry: boolean
  /** Answers whether the wizard may move to a step, and tells the user when it may not. */
  navigationGate: ((step: number) => boolean) | null
  setCurrentStep: (step: number) => void
  clearFreshAddOfferEntry: () => void
  setNavigationGate: (gate: OfferState['navigationGate']) => void
}

export const useOfferStore = create<OfferState>()(set => ({
  currentStep: 0,
  draft: {},
  needsFreshAddOfferEntry: false,
  navigationGate: null,
  setCurrentStep: currentStep => set({ currentStep }),
  clearFreshAddOfferEntry: () => set({ needsFreshAddOfferEntry: false }),
  setNavigationGate: navigationGate => set({ navigationGate }),
}))

export const isStepValid = (_step: number, _draft: OfferDraft): boolean => true

export const getStepBlockMessage = (_step: number, _draft: OfferDraft): string => t('addOffer.stepBlockDefault')

export const hasAddOfferDraftProgress = (_draft: OfferDraft): boolean => false
