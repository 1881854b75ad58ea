import { createFakeState } from '@/testing/fakes'

import { type Documents, type PickedDocument } from './types'

export type * from './types'

export const fakeDocuments = createFakeState(() => ({
  /** What the user picks; null stands for a cancelled pick. */
  picked: null as PickedDocument | null,
}))

export const documents: Documents = { pick: async () => fakeDocuments.picked }
