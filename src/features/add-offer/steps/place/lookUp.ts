import { create } from 'zustand'

import { onNewDraft } from '../../draft/onNewDraft'

// Whatever sets the pin also asks what is there. The newest action decides: what older ones still find is dropped.

export const usePlaceFinder = create(() => ({
  /** The owner has to wait for what is being looked up. */
  isBusy: false,
  /** As the owner has gone on last, the pin counted as right, but its address lay elsewhere. */
  isFar: false,
}))

let newest = {}
let underWay = Promise.resolve()

/** What older actions look up is off. */
export function begin() {
  const mine = (newest = {})
  underWay = Promise.resolve()
  usePlaceFinder.setState({ isBusy: false })
  return () => newest === mine
}
onNewDraft(begin)

export function lookUp(work: (isNewest: () => boolean) => Promise<void>, isBusy = true) {
  const isNewest = begin()
  usePlaceFinder.setState({ isBusy })
  const done = work(isNewest).then(() => void (isNewest() && begin()))
  if (isBusy) underWay = done
  return done
}

/** For who needs what the owner waits for, and would call it off. */
export const workUnderWay = () => underWay
