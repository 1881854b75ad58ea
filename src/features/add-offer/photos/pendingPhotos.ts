import { create } from 'zustand'

/** Photos are being picked and measured, and join the draft one by one. */
export const usePendingPhotos = create<{ arriving: Promise<void> | null }>()(() => ({ arriving: null }))

/** For those who need the draft with all of its photos. */
export const waitForPhotos = () => usePendingPhotos.getState().arriving
