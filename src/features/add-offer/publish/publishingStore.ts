import { create } from 'zustand'

import { type TextKey, type TextParams } from '@/core/i18n'

/** The publication that is under way; there is one at a time. */
export const usePublishing = create<{
  isBusy: boolean
  /** The current step, as shown to the user. */
  progress: { text: TextKey; params?: TextParams } | null
}>()(() => ({ isBusy: false, progress: null }))

export const reportProgress = (text: TextKey, params?: TextParams) =>
  usePublishing.setState({ progress: { text, params } })
