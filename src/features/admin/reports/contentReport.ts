import { asRecord, firstFilled, isRecord, readEach, readId, readText } from '@/core/read'
import { type AnyColor } from '@/ui'

/** Texts are empty if unknown. */
type ReportParty = { id: number | null; name: string; email: string }

export type ReportedOffer = { id: number; title: string; street: string; status: string }

/** A user's report about a listing or another user. */
export type ContentReport = {
  id: string
  category: string
  isAboutOffer: boolean
  /** Id of the listing or the user. */
  targetId: string
  /** Null if the listing was deleted, or the report is about a user. */
  offer: ReportedOffer | null
  /** The owner of the listing, or the reported user. */
  author: ReportParty
  reporter: ReportParty
  reason: string
  status: string
  /** The moderators' own note, null if there is none. */
  note: string | null
  createdAt: string
}

/** Empty if the response contains no list. */
export const readReports = (answer: unknown): readonly ContentReport[] =>
  readEach(asRecord(answer).reports, readReport) ?? []

function readReport(json: unknown): ContentReport | null {
  if (!isRecord(json)) return null
  const id = readText(json.id)
  if (!id) return null
  const { targetType, adminNote } = json
  const offer = asRecord(json.offer)
  const offerId = readId(offer.id)
  const isAboutOffer = targetType === 'OFFER'
  const reported = readParty(json.reportedUser)
  const owner = readParty(offer.owner)
  return {
    id,
    category: readText(json.category),
    isAboutOffer,
    targetId: readText(firstFilled(isAboutOffer ? offerId : reported.id, json.targetId)),
    offer:
      offerId === null
        ? null
        : { id: offerId, title: readText(offer.title), street: readText(offer.street), status: readText(offer.status) },
    author: isAboutOffer ? { ...owner, email: reported.email || owner.email } : reported,
    reporter: readParty(json.reporter),
    reason: readText(json.reason),
    status: readText(json.status),
    note: typeof adminNote === 'string' ? adminNote : null,
    createdAt: readText(json.createdAt),
  }
}

function readParty(json: unknown): ReportParty {
  const { id, name, email } = asRecord(json)
  return { id: readId(id), name: readText(name), email: readText(email) }
}

export const nameOfTarget = ({ isAboutOffer, targetId }: ContentReport) =>
  `${isAboutOffer ? 'Oferta' : 'Użytkownik'} #${targetId}`

/** The gravest first. */
export const categories = {
  SCAM: { title: 'Oszustwo', color: 'danger' },
  HARASSMENT: { title: 'Nękanie / obraźliwe', color: 'warning' },
  ILLEGAL_CONTENT: { title: 'Niezgodne z prawem', color: 'warning' },
  MISLEADING_OFFER: { title: 'Myląca oferta', color: 'purple' },
  SPAM: { title: 'Spam lub reklama', color: 'info' },
  OTHER: { title: 'Inne', color: 'info' },
} satisfies Record<string, { title: string; color: AnyColor }>

type Category = keyof typeof categories

const isCategory = (name: string): name is Category => Object.hasOwn(categories, name)

/** An unknown category shows as the service names it, in the colour of `OTHER`. */
export const categoryLook = (name: string) =>
  isCategory(name) ? categories[name] : { title: name, color: categories.OTHER.color }

export type ReportRow =
  { kind: 'category'; category: Category; count: number } | { kind: 'report'; report: ContentReport }

const toRow = (report: ContentReport): ReportRow => ({ kind: 'report', report })

export const listReports = (reports: readonly ContentReport[]): ReportRow[] => reports.map(toRow)

export const groupReports = (reports: readonly ContentReport[]): ReportRow[] =>
  (Object.keys(categories) as Category[]).flatMap(category => {
    const found = reports.filter(report => (isCategory(report.category) ? report.category : 'OTHER') === category)
    return found.length === 0 ? [] : [{ kind: 'category', category, count: found.length }, ...found.map(toRow)]
  })
