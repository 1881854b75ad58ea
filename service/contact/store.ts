import { type UserRow, findUser, publicUser } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { mapSafely } from '../lib/records'
import { iso } from '../lib/time'

/** One side's copy of a conversation. */
export interface Thread {
  id: number
  userId: number
  peerUserId: number
  readUpTo: number
  typingUntil: number
  createdAt: number
}

interface Message {
  id: number
  senderId: number
  content: string
  createdAt: number
  isRead: number
  reactions: string
}

// The messages in one side's copy: both directions since it was opened, except those received from a blocked sender.
const IN_THREAD = `contactMessages.id > threads.startsAfter AND (
  senderId = threads.userId AND recipientId = threads.peerUserId
  OR senderId = threads.peerUserId AND recipientId = threads.userId AND isHeld = 0)`

const WITH_PEERS =
  'LEFT JOIN contactThreads AS peers ON peers.userId = threads.peerUserId AND peers.peerUserId = threads.userId'

// Messages also count as read if the recipient has deleted their copy since.
const IS_READ = `CASE WHEN senderId = threads.userId
  THEN isHeld = 0 AND (peers.id IS NULL OR contactMessages.id <= max(peers.readUpTo, peers.startsAfter))
  ELSE contactMessages.id <= threads.readUpTo END`

export function ownThread(db: Db, user: UserRow, threadId: number): Thread {
  const thread = db.one<Thread>('SELECT * FROM contactThreads WHERE id = ?', threadId)
  if (!thread) throw httpErrors.notFound()
  if (thread.userId !== user.id) throw httpErrors.forbidden()
  return thread
}

const threadWith = (db: Db, userId: number, peerUserId: number) =>
  db.one<Thread>('SELECT * FROM contactThreads WHERE userId = ? AND peerUserId = ?', userId, peerUserId)

/** Returns the user's copy of the conversation. A new one begins without earlier messages. */
export function openThread(db: Db, userId: number, peerUserId: number, now: number): Thread {
  db.run(
    `INSERT OR IGNORE INTO contactThreads (userId, peerUserId, createdAt, startsAfter)
     SELECT ?1, ?2, ?3, ifnull(max(id), 0) FROM contactMessages WHERE (senderId, recipientId) IN ((?1, ?2), (?2, ?1))`,
    userId,
    peerUserId,
    now,
  )
  return threadWith(db, userId, peerUserId)!
}

export const isPeerTyping = (db: Db, { userId, peerUserId }: Thread, now: number) =>
  (threadWith(db, peerUserId, userId)?.typingUntil ?? 0) > now

/** Latest activity first, without conversations with users whom this user has blocked. */
export function threadsOf(db: Db, userId: number) {
  const threads = db.all<Thread & { lastMessage: string | null; updatedAt: number; unread: number }>(
    `SELECT threads.*, last.content AS lastMessage, ifnull(last.createdAt, threads.createdAt) AS updatedAt,
       (SELECT count(*) FROM contactMessages
        WHERE ${IN_THREAD} AND senderId = threads.peerUserId AND id > threads.readUpTo) AS unread
     FROM contactThreads AS threads
     LEFT JOIN contactMessages AS last ON last.id = (SELECT max(id) FROM contactMessages WHERE ${IN_THREAD})
     WHERE threads.userId = ?1 AND threads.peerUserId NOT IN (SELECT blockedUserId FROM blocks WHERE userId = ?1)
     ORDER BY updatedAt DESC, threads.id DESC`,
    userId,
  )
  return mapSafely('conversation', threads, ({ id, peerUserId, lastMessage, unread, updatedAt }) => {
    const peer = publicUser(findUser(db, peerUserId)!)
    return { id, peerUserId, peerUserName: peer.name, peer, lastMessage, unread, updatedAt: iso(updatedAt) }
  })
}

/** Oldest first. */
export const messagesOf = (db: Db, threadId: number) => findMessages(db, threadId, '')

/** Changes whenever the result of `messagesOf` does, but is much faster to read. */
export const chatVersion = (db: Db, threadId: number) =>
  db.one<{ mark: string }>(
    `SELECT json_array(
       threads.readUpTo, peers.id, peers.readUpTo, peers.startsAfter,
       (SELECT max(id) FROM contactMessages WHERE senderId = threads.userId AND recipientId = threads.peerUserId),
       (SELECT max(id) FROM contactMessages WHERE senderId = threads.peerUserId AND recipientId = threads.userId),
       (SELECT json_group_array(json_array(messageId, userId, emoji)) FROM contactReactions
        WHERE userId IN (threads.userId, threads.peerUserId))) AS mark
     FROM contactThreads AS threads ${WITH_PEERS} WHERE threads.id = ?`,
    threadId,
  )!.mark

export const messageOf = (db: Db, threadId: number, messageId: number) =>
  findMessages(db, threadId, 'AND contactMessages.id = ?', messageId)[0]

const findMessages = (db: Db, threadId: number, condition: string, ...values: number[]) =>
  mapSafely(
    'contact message',
    db.all<Message>(
      `SELECT contactMessages.*, ${IS_READ} AS isRead,
         (SELECT json_group_object(userId, emoji) FROM contactReactions
          WHERE messageId = contactMessages.id) AS reactions
       FROM contactThreads AS threads
       JOIN contactMessages ON ${IN_THREAD}
       ${WITH_PEERS}
       WHERE threads.id = ? ${condition} ORDER BY contactMessages.id`,
      threadId,
      ...values,
    ),
    ({ id, senderId, content, createdAt, isRead, reactions }) => ({
      id,
      threadId,
      senderId,
      content,
      createdAt: iso(createdAt),
      isRead: Boolean(isRead),
      reactions: JSON.parse(reactions) as Record<string, string>,
    }),
  )
