import { type UserRow, findUser, publicUser } from '../accounts/store'
import { withdrawBlockedBids } from '../auctions/withdrawBids'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type Wording } from '../lib/i18n/say'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { id, read } from '../lib/validation'

const cannotBlock = (text: Wording, error_code: string) => new HttpError(400, text, { error_code })

export const blockRoutes: Routes = (route, service) => {
  const { db, clock } = service

  route('user', 'GET /api/mobile/v1/blocks', ({ user }) => ({
    blocks: mapSafely(
      'blocked user',
      db.all<UserRow & { blockedAt: number }>(
        `SELECT users.*, blocks.createdAt AS blockedAt FROM blocks JOIN users ON users.id = blockedUserId
         WHERE userId = ? ORDER BY blockedAt DESC`,
        user.id,
      ),
      ({ blockedAt, ...blocked }) => ({
        blockedUserId: blocked.id,
        user: publicUser(blocked),
        createdAt: iso(blockedAt),
      }),
    ),
  }))

  route('user', 'POST /api/mobile/v1/blocks', ({ user, body }) => {
    const { targetUserId } = read(body, { targetUserId: id })
    if (targetUserId === user.id) throw cannotBlock('Nie możesz zablokować siebie.', 'CANNOT_BLOCK_SELF')
    const target = findUser(db, targetUserId)
    if (!target) throw httpErrors.invalid('Nie ma takiego użytkownika.')
    if (target.role === 'ADMIN') throw cannotBlock('Nie możesz zablokować administratora.', 'CANNOT_BLOCK_ADMIN')
    db.run('INSERT OR IGNORE INTO blocks VALUES (?, ?, ?)', user.id, target.id, clock.now())
    withdrawBlockedBids(service, user.id, target.id)
    return {}
  })

  route('user', 'DELETE /api/mobile/v1/blocks/:userId', ({ user, ids }) => {
    db.run('DELETE FROM blocks WHERE userId = ? AND blockedUserId = ?', user.id, ids.userId)
    return {}
  })
}
