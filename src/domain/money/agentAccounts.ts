import { toUpperText } from '@/core/contracts'
import { asRecord, isRecord, type JsonRecord } from '@/core/read'

import { extractAgentCommissionPercent } from './commission'

const codeWithoutBlanks = (value: unknown) => toUpperText(value).replace(/\s/g, '')
const isAnyTrue = (record: JsonRecord, ...names: string[]) => names.some(name => record[name] === true)

export const isMobileAgentRole = (role: unknown) => toUpperText(role) === 'AGENT'

/** Whether the user may ask for a commission. */
export const isAgentCommissionAccount = (user: unknown): boolean =>
  isRecord(user) &&
  (isMobileAgentRole(user.role) ||
    codeWithoutBlanks(user.role).includes('PARTNER') ||
    codeWithoutBlanks(user.planType).includes('AGENCY') ||
    isAnyTrue(user, 'isPartner', 'isAgency', 'partner', 'agency'))

const ROLE_NAMES = [
  'role',
  'userRole',
  'ownerRole',
  'publisherRole',
  'accountType',
  'planType',
  'type',
  'source',
  'listingSource',
  'authorType',
]

/** Whether an agent or an agency published the listing. */
export function isAgentOfferRaw(offer: unknown): boolean {
  if (!isRecord(offer)) return false
  const people = [offer.user, offer.owner, offer.seller].map(asRecord)
  const roles = [...ROLE_NAMES.map(name => offer[name]), ...people.flatMap(({ role, planType }) => [role, planType])]
  return (
    extractAgentCommissionPercent(offer) !== null ||
    isAnyTrue(offer, 'isPartner', 'partner', 'isAgency', 'agency', 'isProAgency', 'isAgent') ||
    roles.some(role => isMobileAgentRole(role) || /PARTNER|AGENCY/.test(toUpperText(role)))
  )
}
