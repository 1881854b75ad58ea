import { beginningOf } from '@/core/read'
import { MAX_DIRECT_MESSAGE_LENGTH } from '@/domain/limits'
import { MESSAGE_TAPBACKS } from '@/domain/messages/reactions'

import { countAct } from '../accounts/attempts'
import { type User, findUser } from '../accounts/store'
import { hasBlocked, refuseOwnBlock } from '../blocks/hasBlocked'
import { newMessages } from '../frame/answers/newMessages'
import { id, oneOf, orNull, read, text } from '../frame/fields'
import { refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'
import { type Service } from '../frame/service'
import { TYPING_HOLDS } from '../frame/time'
import { refuseForeignFile } from '../uploads/attachedFile'
import { type Thread, isPeerTyping, markOf, messageOf, messagesOf, openThread, ownThread, threadsOf } from './store'

const THREADS = '/api/mobile/v1/contact/threads'

export const contactRoutes: Routes = (route, service) => {
  const { db, clock, files } = service

  route('user', `GET ${THREADS}`, ({ user }) => ({ threads: threadsOf(db, user.id) }))

  route('user', `POST ${THREADS}`, ({ user, body }) => {
    const { peerUserId } = read(body, { peerUserId: id })
    if (peerUserId === user.id) throw refuse.invalid('Nie możesz pisać do siebie.')
    if (!findUser(db, peerUserId)) throw refuse.invalid('Nie ma takiego użytkownika.')
    refuseOwnBlock(db, user, peerUserId)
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
    return { ...newMessages(markOf(db, thread.id), query.state, () => messagesOf(db, thread.id)), isTyping }
  })

  route(
    'user',
    `POST ${THREADS}/:threadId/messages`,
    ({ user, ids, body }) => {
      const thread = ownThread(db, user, ids.threadId)
      const { content } = read(body, { content: text({ max: MAX_DIRECT_MESSAGE_LENGTH }) })
      refuseOwnBlock(db, user, thread.peerUserId)
      refuseForeignFile(files, content)
      countAct(db, user.id, clock.now(), content)
      return { message: messageOf(db, thread.id, send(service, user, thread, content)) }
    },
    { status: 201 },
  )

  route('user', `POST ${THREADS}/:threadId/typing`, ({ user, ids }) => {
    const thread = ownThread(db, user, ids.threadId)
    db.update('contactThreads', thread.id, { typingUntil: clock.now() + TYPING_HOLDS })
    return {}
  })

  route('user', `POST ${THREADS}/:threadId/messages/:messageId/reaction`, ({ user, ids, body }) => {
    const thread = ownThread(db, user, ids.threadId)
    const { emoji } = read(body, { emoji: orNull(oneOf(MESSAGE_TAPBACKS)) })
    if (!messageOf(db, thread.id, ids.messageId)) throw refuse.notFound()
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

/** Gives the new message's id. One to somebody who blocked the sender is held back for good, and the sender isn't told. */
function send({ db, clock, outbox }: Service, user: User, thread: Thread, content: string): number {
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
      body: beginningOf(`${user.name}: ${content}`, 200),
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
