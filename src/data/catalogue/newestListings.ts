import { create } from 'zustand'

import { type Listing } from '@/domain/listing'

/** The first slice of a large catalogue, shown while the rest is loading. */
export const useNewestListings = create(() => ({ listings: undefined as readonly Listing[] | undefined }))
