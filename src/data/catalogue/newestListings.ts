import { create } from 'zustand'

import { type Listing } from '@/domain/listing'

/** The beginning of a large market, which can be shown while the rest is still on its way. */
export const useNewestListings = create(() => ({ listings: undefined as readonly Listing[] | undefined }))
