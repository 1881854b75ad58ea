import { asRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'

/** A listing whose last file hasn't arrived yet, or never came. */
export type Publication = {
  userId: number
  title: string
  /** Photos and floor plan. */
  fileCount: number
  startedAt: number
  /** Until the service has told it, it can be asked for by the publication's name. */
  offerId?: number
  /** Its owner has been told so, and may publish it again: it goes even if all its files have arrived. */
  hasFailed?: boolean
  /** The same draft has been published since. */
  isReplaced?: boolean
}

const publications = savedRecord(
  '@brontavi_publications_v1',
  stored => asRecord(stored) as Readonly<Record<string, Publication>>,
)

/** By their names, those of everybody who publishes on this device. */
export const getPublications = publications.get

export const savePublication = (name: string, publication: Publication) =>
  publications.change(others => ({ ...others, [name]: publication }))

/** All of it has arrived, or nothing of it is left on the market. */
export const endPublication = (name: string) => publications.change(({ [name]: _, ...others }) => others)
