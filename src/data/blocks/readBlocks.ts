import { t } from '@/core/i18n'
import { asRecord, firstPresent, firstText, isRecord, type JsonRecord } from '@/core/read'

export type BlockedUserSummary = { id: number; name: string; role: string | null; companyName: string | null }

export function toUserId(value: unknown): number | null {
  const id = typeof value === 'string' ? parseInt(value, 10) : Number(value)
  return Number.isFinite(id) && id > 0 ? id : null
}

/** Reads the service's list of blocks; entries without an id are left out. */
export function readBlocks(answer: unknown) {
  const { blocks, items } = asRecord(answer)
  const list = [answer, blocks, items].find(Array.isArray) ?? []
  const users = list.filter(isRecord).flatMap(block => {
    const user = asRecord(firstPresent(block.user, block.blockedUser, block.target, block))
    const id = [block.blockedUserId, block.targetUserId, user.id, block.id].map(toUserId).find(Boolean)
    return id ? [summarize(id, user)] : []
  })
  const usersById = new Map(users.map(user => [user.id, user]))
  return { usersById, ids: [...usersById.keys()] }
}

function summarize(id: number, user: JsonRecord): BlockedUserSummary {
  const fullName = [firstText(user, 'firstName'), firstText(user, 'lastName')].filter(Boolean).join(' ')
  return {
    id,
    name: firstText(user, 'name', 'fullName') ?? (fullName || t('profile.blocked.userFallback', { id })),
    role: typeof user.role === 'string' ? user.role : null,
    companyName: typeof user.companyName === 'string' ? user.companyName : null,
  }
}
