import { create } from 'zustand'

/** `arriving` is set while photos are picked, measured and added to the draft one by one. */
export const usePendingPhotos = create<{ arriving: Promise<void> | null }>()(() => ({ arriving: null }))

/** Resolves when all picked photos are in the draft; null if none are pending. */
export const waitForPhotos = () => usePendingPhotos.getState().arriving
