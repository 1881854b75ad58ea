/*
 * Keeps the chat of a deal, along with each side's row in `dealReaders`: how far that side has
 * read, and until when it counts as typing. Messages leave through `findMessages`, which joins
 * sender, file and the other side's reading position into the shape that apps get. Adding a
 * message also moves the sender's own position through `markRead`, and these positions feed
 * `isRead`, the unread count and `chatVersion`. `addMessage` doesn't check blocks or access
 * itself, so its callers must do that first.
 */
import { DELETED_ACCOUNT, shownName } from '../accounts/deletedAccount'
import { type UserRow } from '../accounts/store'
import { hasBlocked, requireNotBlocked } from '../blocks/hasBlocked'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { type Say } from '../lib/i18n/say'
import { mapSafely } from '../lib/records'
import { type Service } from '../lib/service'
import { TYPING_TIMEOUT, iso } from '../lib/time'
import { type DealRow, hasDeletedDeal, otherSide } from './store'

/**
 * A row of `findMessages` before mapping. `isRead` is 0 or 1 from SQL, or null without a reader
 * row for the other side. Without a file, the left join makes `url`, `name`, `mimeType` and `size`
 * null together, whatever their types say, so `url` has to be checked first.
 */
interface Message {
  id: number
  senderId: number
  senderName: string
  content: string
  createdAt: number
  isRead: number | null
  url: string | null
  name: string
  mimeType: string
  size: number
}

/** Oldest first. */
export const messagesOf = (db: Db, dealId: number, say: Say) => findMessages(db, 'dealMessages.dealId = ?', dealId, say)

/** Changes whenever the result of `messagesOf` does, but is much faster to read. */
export const chatVersion = (db: Db, dealId: number, say: Say) =>
  JSON.stringify([
    db.one('SELECT max(id) AS newest FROM dealMessages WHERE dealId = ?', dealId),
    db
      .all<{ id: number; name: string; readUpTo: number }>(
        'SELECT id, name, readUpTo FROM dealReaders JOIN users ON id = userId WHERE dealId = ?',
        dealId,
      )
      .map(({ id, name, readUpTo }) => [shownName(id, name, say), readUpTo]),
  ])

/** Throws unless the other side can get messages: both still have the deal, and neither has blocked the other. */
export function requireReachablePeer(db: Db, user: UserRow, deal: DealRow): void {
  const other = otherSide(deal, user.id)
  requireNotBlocked(db, user, other)
  if (other === DELETED_ACCOUNT) throw httpErrors.conflict('Druga strona nie ma już konta.')
  if (hasDeletedDeal(db, deal, other)) throw httpErrors.conflict('Druga strona usunęła tę transakcję.')
}

/** Also marks all earlier messages as read by the sender. */
export function addMessage({ db, clock }: Service, deal: DealRow, user: UserRow, content: string, fileId?: number) {
  const now = clock.now()
  const messageId = db.insert('dealMessages', { dealId: deal.id, senderId: user.id, content, fileId, createdAt: now })
  // `dealsOf` sorts by this column, so a new message moves the deal to the top of its group.
  db.update('deals', deal.id, { updatedAt: now })
  // The sender has finished typing. Without this, the other side would see the typing sign next to
  // the new message until the timeout ends.
  db.run('UPDATE dealReaders SET typingUntil = 0 WHERE dealId = ? AND userId = ?', deal.id, user.id)
  // Has to follow the insert, so that the newest id is the one just added.
  markRead(db, deal, user.id)
  return findMessages(db, 'dealMessages.id = ?', messageId)[0]!
}

/** The chat message that announces the user's review. */
export function findReviewEcho(db: Db, deal: DealRow, user: UserRow) {
  const echo = db.one<{ id: number }>(
    "SELECT id FROM dealMessages WHERE dealId = ? AND senderId = ? AND content LIKE '[[DEAL_REVIEW]]%'",
    deal.id,
    user.id,
  )
  return echo && findMessages(db, 'dealMessages.id = ?', echo.id)[0]
}

/**
 * `condition` becomes part of the SQL, so it must be fixed text from the code; only `value` is
 * bound. Each deal has one reader row per side, so joining the row that isn't the sender's doesn't
 * duplicate messages. If that reader has read up to 12, message 12 is read and message 13 isn't.
 */
const findMessages = (db: Db, condition: string, value: number, say: Say = text => text) =>
  mapSafely(
    'deal message',
    db.all<Message>(
      `SELECT dealMessages.*, users.name AS senderName, dealMessages.id <= others.readUpTo AS isRead,
         url, dealFiles.name, mimeType, size
       FROM dealMessages
       JOIN users ON users.id = senderId
       LEFT JOIN dealReaders AS others ON others.dealId = dealMessages.dealId AND others.userId <> senderId
       LEFT JOIN dealFiles ON dealFiles.id = fileId
       WHERE ${condition} ORDER BY dealMessages.id`,
      value,
    ),
    ({ id, senderId, senderName, content, createdAt, isRead, url, name, mimeType, size }) => ({
      id,
      senderId,
      senderName: shownName(senderId, senderName, say),
      content,
      createdAt: iso(createdAt),
      isRead: Boolean(isRead),
      attachment: url === null ? null : { url, name, mimeType, size },
    }),
  )

/**
 * Moves the position forward, never back. With messages 40 to 43 and `readUpTo` 41, it becomes 43,
 * and a second call changes nothing. In an empty chat `newest` is null, so the comparison fails
 * and no row is updated. The same goes for a user without a reader row, such as an administrator
 * looking in.
 */
export function markRead(db: Db, deal: DealRow, userId: number): void {
  db.run(
    `UPDATE dealReaders SET readUpTo = newest
     FROM (SELECT max(id) AS newest FROM dealMessages WHERE dealId = ?1)
     WHERE dealId = ?1 AND userId = ?2 AND readUpTo < newest`,
    deal.id,
    userId,
  )
}

/** Unread messages from the other side. 0 if the user has blocked them. */
export function countUnread(db: Db, deal: DealRow, userId: number): number {
  if (hasBlocked(db, userId, otherSide(deal, userId))) return 0
  // Ids grow with time, so everything above the reading position is unread. Without a reader row
  // the position counts as 0, and all messages of the other side are counted.
  return db.one<{ count: number }>(
    `SELECT count(*) AS count FROM dealMessages WHERE dealId = ?1 AND senderId <> ?2
       AND id > ifnull((SELECT readUpTo FROM dealReaders WHERE dealId = ?1 AND userId = ?2), 0)`,
    deal.id,
    userId,
  )!.count
}

/**
 * Stores when the typing sign ends, not when it began, so it expires without any cleanup. Each
 * further call pushes the end back.
 */
export function recordTyping(db: Db, deal: DealRow, userId: number, now: number): void {
  db.run(
    'UPDATE dealReaders SET typingUntil = ? WHERE dealId = ? AND userId = ?',
    now + TYPING_TIMEOUT,
    deal.id,
    userId,
  )
}

/** Always false if the user has blocked the other side. */
export function isOtherTyping(db: Db, deal: DealRow, userId: number, now: number): boolean {
  const other = otherSide(deal, userId)
  const sql = 'SELECT 1 FROM dealReaders WHERE dealId = ? AND userId = ? AND typingUntil > ?'
  return !hasBlocked(db, userId, other) && db.one(sql, deal.id, other, now) !== undefined
}
