/*
 * Answers whether a user, or a record that mentions one, belongs to an agent, a partner or an
 * administrator. The agent and partner checks share one wide list of role fields, while the
 * administrator check reads just two fields. Input of any shape is accepted, and without a
 * matching role the answer is false.
 */
import { asRecord } from './read'
import { toUpperText } from './values'

const partnerRoles = ['AGENT', 'PARTNER', 'AGENCY', 'BROKER']

/** Records of users and listings name a role in many places. */
function collectRoleCandidates(subject: unknown): string[] {
  // asRecord replaces a missing part with an empty record, so the reads below give undefined
  // instead of throwing.
  const record = asRecord(subject)
  const user = asRecord(record.user)
  const owner = asRecord(record.owner)
  const seller = asRecord(record.seller)
  return [
    record.role,
    record.userRole,
    record.accountType,
    record.planType,
    record.type,
    user.role,
    user.userRole,
    user.accountType,
    user.planType,
    owner.role,
    owner.accountType,
    owner.planType,
    seller.role,
    seller.accountType,
    seller.planType,
  ].map(toUpperText)
}

export const isAgentRoleIdentity = (subject: unknown): boolean => collectRoleCandidates(subject).includes('AGENT')

/** The user publishes as an agent, an agency, a broker or a partner. */
export function isPartnerIdentity(subject: unknown): boolean {
  // The flags count only as a real true; 1 or "true" doesn't.
  const { isPartner, partner } = asRecord(subject)
  return (
    isPartner === true || partner === true || collectRoleCandidates(subject).some(role => partnerRoles.includes(role))
  )
}

/**
 * Ignores owner and seller. The record's own role wins if it's filled: role "USER" with user.role
 * "ADMIN" gives false.
 */
export function isAdministrator(subject: unknown): boolean {
  const { role, user } = asRecord(subject)
  return toUpperText(role || asRecord(user).role) === 'ADMIN'
}
