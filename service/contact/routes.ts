import { truncate } from '@/core/read'
import { MAX_DIRECT_MESSAGE_LENGTH } from '@/domain/limits'
import { MESSAGE_TAPBACKS } from '@/domain/messages/reactions'

import { limitActions } from '../accounts/rateLimits'
import { type UserRow, findUser } from '../accounts/store'
import { hasBlocked, requireNotBlocking } from '../blocks/hasBlocked'
import { httpErrors } from '../lib/httpErrors'
import { newMessages } from '../lib/responses/newMessages'
import { type Routes } from '../lib/routes'
import { type Service } from '../lib/service'
import { TYPING_TIMEOUT } from '../lib/time'
import { id, nullable, oneOf, read, text } from '../lib/validation'
import { requireStoredFile } from '../uploads/attachedFile'
import {
  type Thread,
  chatVersion,
  isPeerTyping,
  messageOf,
  messagesOf,
  openThread,
  ownThread,
  threadsOf,
} from './store'

const THREADS = '/api/mobile/v1/contact/threads'

export const contactRoutes: Routes = (route, service) => {
  const { db, clock, files } = service

  route('user', `GET ${THREADS}`, ({ user }) => ({ threads: threadsOf(db, user.id) }))

  route('user', `POST ${THREADS}`, ({ user, body }) => {
    const { peerUserId } = read(body, { peerUserId: id })
    if (peerUserId === user.id) throw httpErrors.invalid('Nie możesz pisać do siebie.')
    if (!findUser(db, peerUserId)) throw httpErrors.invalid('Nie ma takiego użytkownika.')
    requireNotBlocking(db, user, peerUserId)
    const { id: threadId } = openThread(db, user.id, peerUserId, clock.now())
    return { thread: threadsOf(db, user.id).find(thread => thread.id === threadId) }
  })

  route('user', `DELETE ${THREADS}/:threadId`, ({ user, ids }) => {
    db.run('DELETE FROM contactThreads WHERE id = ?', ownThread(db, user, ids.threadId).id)
    return {}
  })

  route('user', `GET ${THREADS}/:threadId/messages`, ({ user, ids, query }) => {
    const thread = ownThread(db, user, ids.threadId)
    markRead(service, thread)
    const isTyping = !hasBlocked(db, user.id, thread.peerUserId) && isPeerTyping(db, thread, clock.now())
    return { ...newMessages(chatVersion(db, thread.id), query.state, () => messagesOf(db, thread.id)), isTyping }
  })

  route(
    'user',
    `POST ${THREADS}/:threadId/messages`,
    ({ user, ids, body }) => {
      const thread = ownThread(db, user, ids.threadId)
      const { content } = read(body, { content: text({ max: MAX_DIRECT_MESSAGE_LENGTH }) })
      requireNotBlocking(db, user, thread.peerUserId)
      requireStoredFile(files, content)
      limitActions(db, user.id, clock.now(), content)
      return { message: messageOf(db, thread.id, send(service, user, thread, content)) }
    },
    { status: 201 },
  )

  route('user', `POST ${THREADS}/:threadId/typing`, ({ user, ids }) => {
    const thread = ownThread(db, user, ids.threadId)
    db.update('contactThreads', thread.id, { typingUntil: clock.now() + TYPING_TIMEOUT })
    return {}
  })

  route('user', `POST ${THREADS}/:threadId/messages/:messageId/reaction`, ({ user, ids, body }) => {
    const thread = ownThread(db, user, ids.threadId)
    const { emoji } = read(body, { emoji: nullable(oneOf(MESSAGE_TAPBACKS)) })
    if (!messageOf(db, thread.id, ids.messageId)) throw httpErrors.notFound()
    if (emoji) db.run('INSERT OR REPLACE INTO contactReactions VALUES (?, ?, ?)', ids.messageId, user.id, emoji)
    else db.run('DELETE FROM contactReactions WHERE messageId = ? AND userId = ?', ids.messageId, user.id)
    return { message: messageOf(db, thread.id, ids.messageId) }
  })
}

function markRead({ db }: Service, thread: Thread): void {
  const newest = db.one<{ id: number | null }>(
    'SELECT max(id) AS id FROM contactMessages WHERE senderId = ? AND recipientId = ?',
    thread.peerUserId,
    thread.userId,
  )?.id
  if (newest && newest > thread.readUpTo) db.update('contactThreads', thread.id, { readUpTo: newest })
}

/**
 * Returns the new message's id. If the recipient has blocked the sender, the message is never delivered, without
 * telling the sender.
 */
function send({ db, clock, outbox }: Service, user: UserRow, thread: Thread, content: string): number {
  const now = clock.now()
  const isHeld = hasBlocked(db, thread.peerUserId, user.id)
  const peerThread = isHeld ? null : openThread(db, thread.peerUserId, user.id, now)
  const message = { senderId: user.id, recipientId: thread.peerUserId, content, isHeld, createdAt: now }
  const messageId = db.insert('contactMessages', message)
  db.update('contactThreads', thread.id, { typingUntil: 0 })
  if (peerThread)
    outbox.push({
      to: thread.peerUserId,
      from: user.id,
      title: 'Brontavi Contact',
      body: truncate(`${user.name}: ${content}`, 200),
      data: {
        targetType: 'CONTACT',
        notificationType: 'CONTACT_MESSAGE',
        threadId: peerThread.id,
        peerUserId: user.id,
        peerName: user.name,
      },
    })
  return messageId
}
