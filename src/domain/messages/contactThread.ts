import { asRecord, isRecord, readId, readText } from '@/core/read'

import { readNumberOrZero } from '../numberReaders'
import { getBestUserAvatarUrl } from '../profiles/avatar'
import { type MessageParts, parseContactMessageParts } from './contactAttachments'

/** A chat of two users outside of any deal. */
export type ContactThread = {
  id: number
  peerUserId: number
  /** Empty if missing. */
  peerUserName: string
  /** Absolute URL. */
  peerImage: string | null
  lastMessage: MessageParts
  unread: number
}

/** Null without an id or another user. */
export function readContactThread(json: unknown): ContactThread | null {
  if (!isRecord(json)) return null
  const id = readId(json.id)
  const peer = asRecord(json.peer)
  const peerUserId = readId(json.peerUserId ?? peer.id)
  if (id === null || peerUserId === null) return null
  return {
    id,
    peerUserId,
    peerUserName: readText(json.peerUserName) || readText(peer.name),
    peerImage: getBestUserAvatarUrl(json.peer),
    lastMessage: parseContactMessageParts(readText(json.lastMessage)),
    unread: Math.max(0, readNumberOrZero(json.unread ?? json.unreadCount)),
  }
}

/** Null if the response has no list. */
export function readContactThreads(answer: unknown): ContactThread[] | null {
  const { threads, items } = asRecord(answer)
  const list = [threads, items].find(Array.isArray)
  return list?.map(readContactThread).filter(thread => thread !== null) ?? null
}

export const sumContactUnread = (threads: readonly ContactThread[]): number =>
  threads.reduce((sum, { unread }) => sum + unread, 0)
