import { type Announce, type ReadFrom } from './types'

export type * from './types'

/** Long enough for every screen reader. The text is then removed, so that nobody navigates to it later. */
const KEPT_MS = 5000

export const announce: Announce = text => {
  // A new element for each text: otherwise a repeated text isn't announced again.
  const line = document.createElement('p')
  line.textContent = text
  // The live region is in `public/index.html`, because one added together with its text isn't announced.
  document.getElementById('announced')?.append(line)
  setTimeout(() => line.remove(), KEPT_MS)
}

/** Browsers announce texts with the role "alert" by themselves. */
export const announceAlert: Announce = () => {}

export const readFrom: ReadFrom = view => (view as unknown as HTMLElement).focus({ preventScroll: true })
