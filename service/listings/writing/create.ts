import { type UserRow } from '../../accounts/store'
import { HttpError } from '../../lib/httpErrors'
import { type Wording } from '../../lib/i18n/say'
import { type Service } from '../../lib/service'
import { awaitModerator, publishListing } from '../lifecycle'
import { findActualCity } from '../places'
import { toPln } from '../rules'
import { type ListingRow, findListing } from '../store'
import { followPlace } from './describe'
import { type NewFacts, commissionOfOthers, readNewFacts, mayTakeCommission } from './facts'

interface Issue {
  field: string
  kind: 'missing' | 'suggest_replace'
  to: string | null
  message: Wording
}

/** Creates a listing. With `publish` it goes on the market at once, otherwise to the review queue. */
export function createListing(
  service: Service,
  owner: UserRow,
  body: Record<string, unknown>,
  { publish }: { publish: boolean },
): ListingRow {
  const facts = readNewFacts(body)
  const issues = issuesOf(facts)
  if (facts.agentCommissionPercent != null && !mayTakeCommission(owner)) throw commissionOfOthers()
  if (issues[0]) throw new HttpError(422, issues[0].message, { code: 'NEEDS_USER_INPUT', issues })

  const { db, clock, settings } = service
  const isPlot = facts.propertyType === 'PLOT'
  const id = db.insert('listings', {
    ...facts,
    userId: owner.id,
    state: 'WAITING',
    createdAt: clock.now(),
    updatedAt: clock.now(),
    description: facts.description ?? '',
    condition: facts.condition ?? 'READY',
    pricePln: toPln(facts.price, facts.priceCurrency, settings.eurPlnRate),
    plotArea: isPlot ? facts.area : facts.plotArea,
    // Apps send floor 0 for houses and plots.
    floor: isPlot || facts.propertyType === 'HOUSE' ? null : facts.floor,
  })
  const listing = followPlace(db, findListing(db, id)!)
  return publish ? publishListing(service, listing) : awaitModerator(service, listing)
}

/** Problems that the owner has to correct. */
function issuesOf({ area, city, lat, lng }: NewFacts): Issue[] {
  const issues: Issue[] = []
  if (area === 0) issues.push({ field: 'area', kind: 'missing', to: null, message: 'Podaj powierzchnię.' })
  const to = findActualCity(city, [lat, lng])
  if (to) {
    const message: Wording = `Pinezka leży w innym mieście: ${to}, a w ofercie jest ${city}.`
    issues.push({ field: 'city', kind: 'suggest_replace', to, message })
  }
  return issues
}
