import { firstPresent, isRecord, type JsonRecord } from '@/core/read'

/** What others see of a user, as the service sends it. Without `user`, the user's fields stand at the top. */
export type PublicProfile = JsonRecord & { user?: JsonRecord; reviews?: ProfileReview[] }

export type ProfileReview = {
  id: number
  reviewerId: number
  reviewerName?: string | null
  reviewer?: { id: number; name: string } | null
  /** Stars from 1 to 5. */
  rating: number
  comment?: string | null
  createdAt: string
}

export function isAgencyUser(user: unknown): boolean {
  if (!isRecord(user)) return false
  const kind = String(firstPresent(user.type, user.planType, user.buyerType, user.role) ?? '').toUpperCase()
  return kind === 'AGENCY' || kind === 'AGENT'
}

export function resolveAgencyDisplayName(user: unknown): string | null {
  if (!isRecord(user)) return null
  return String(firstPresent(user.companyName, user.agencyName, user.company) ?? '').trim() || null
}
