/*
 * Decides from a user's role, plan type and flags whether commissions are open to them, ignoring
 * upper and lower case.
 */
import { isRecord } from '@/core/read'
import { toUpperText } from '@/core/values'

/**
 * Blanks go first, so "PART NER" matches too.
 */
const codeWithoutBlanks = (value: unknown) => toUpperText(value).replace(/\s/g, '')

export const isMobileAgentRole = (role: unknown) => toUpperText(role) === 'AGENT'

/** Whether the user may ask for a commission. */
export const isAgentCommissionAccount = (user: unknown): boolean =>
  isRecord(user) &&
  (isMobileAgentRole(user.role) ||
    codeWithoutBlanks(user.role).includes('PARTNER') ||
    codeWithoutBlanks(user.planType).includes('AGENCY') ||
    [user.isPartner, user.isAgency, user.partner, user.agency].includes(true))
