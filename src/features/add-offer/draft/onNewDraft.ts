import { emptyDraft } from './draft'
import { useOfferStore } from './store'

/** Runs when the draft was published or the user has changed. Pending work for the old draft has to stop then. */
export const onNewDraft = (listener: () => void) =>
  useOfferStore.subscribe(({ draft }, before) => {
    if (draft === emptyDraft && before.draft !== emptyDraft) listener()
  })
