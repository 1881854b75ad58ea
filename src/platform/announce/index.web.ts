import { type Announce, type ReadFrom } from './types'

export type * from './types'

/** Long enough for every screen reader to take it up, and nobody comes across it later. */
const KEPT_MS = 5000

export const announce: Announce = text => {
  // A line for each text: the same one twice is said twice.
  const line = document.createElement('p')
  line.textContent = text
  // In `public/index.html`: a region that comes together with its text isn't heard.
  document.getElementById('announced')?.append(line)
  setTimeout(() => line.remove(), KEPT_MS)
}

/** Browsers read what has the role "alert" by themselves. */
export const announceAlert: Announce = () => {}

export const readFrom: ReadFrom = view => (view as unknown as HTMLElement).focus({ preventScroll: true })
