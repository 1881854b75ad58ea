import { asRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'

/** A publication whose files haven't all arrived yet, or never will. */
export type Publication = {
  userId: number
  title: string
  /** Photos and floor plan. */
  fileCount: number
  startedAt: number
  /** If missing, the service finds the listing by the publication's name. */
  offerId?: number
  /** The owner was told so, and may publish again. The listing is withdrawn even if all its files have arrived. */
  hasFailed?: boolean
  /** The same draft has been published since. */
  isReplaced?: boolean
}

const publications = savedRecord(
  '@brontavi_publications_v1',
  stored => asRecord(stored) as Readonly<Record<string, Publication>>,
)

/** The publications of all users of this device, by name. */
export const getPublications = publications.get

export const savePublication = (name: string, publication: Publication) =>
  publications.change(others => ({ ...others, [name]: publication }))

/** Call it when all files have arrived, or when nothing is left on the market. */
export const endPublication = (name: string) => publications.change(({ [name]: _, ...others }) => others)
