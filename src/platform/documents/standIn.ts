import { freshState } from '@/testing/standIns'

import { type Documents, type PickedDocument } from './types'

export type * from './types'

export const documentsStandIn = freshState(() => ({
  /** What the user picks; null stands for a cancelled pick. */
  picked: null as PickedDocument | null,
}))

export const documents: Documents = { pick: async () => documentsStandIn.picked }
