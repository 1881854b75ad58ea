import { asRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'

/** A listing whose last file hasn't arrived yet. */
export type Publication = {
  userId: number
  /** Null until the service has told it: then its title and price tell which listing it is. */
  offerId: number | null
  title: string
  amount: number
  photoCount: number
  startedAt: number
  /** Its owner has been told so, and may publish it again: it goes even if all its photos have arrived. */
  hasFailed?: boolean
}

/** Others must neither take back what is being sent, nor take it for something that broke off. */
export const PUBLICATION = 'publication'

const publications = savedRecord(
  '@brontavi_publications_v1',
  stored => asRecord(stored) as Readonly<Record<string, Publication>>,
)

/** By their keys, those of everybody who publishes on this device. */
export const getPublications = publications.get

/** All of it has arrived, or has been withdrawn. */
export const endPublication = (key: string) => publications.change(({ [key]: _, ...others }) => others)

export type NotedPublication = Awaited<ReturnType<typeof beginPublication>>

/** Is noted until its end, should the system end the app meanwhile. */
export async function beginPublication(facts: Omit<Publication, 'offerId' | 'startedAt'>) {
  let publication: Publication = { ...facts, offerId: null, startedAt: Date.now() }
  const key = String(publication.startedAt)
  const note = (news: Partial<Publication>) => {
    publication = { ...publication, ...news }
    return publications.change(others => ({ ...others, [key]: publication }))
  }
  await note({})
  return { note, end: () => endPublication(key) }
}
