import { asRecord, isRecord, readId, readText } from '@/core/read'

import { readNumberOrZero } from '../numberReaders'
import { getBestUserAvatarUrl } from '../profiles/avatar'
import { type MessageParts, parseContactMessageParts } from './contactAttachments'

/** The talk of two people outside of any deal. */
export type ContactThread = {
  id: number
  peerUserId: number
  /** Empty where the service doesn't say. */
  peerUserName: string
  /** Whole address. */
  peerImage: string | null
  lastMessage: MessageParts
  unread: number
}

/** Null for what names no thread, or nobody to talk to. */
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

/** Null for an answer without a list. */
export function readContactThreads(answer: unknown): ContactThread[] | null {
  const { threads, items } = asRecord(answer)
  const list = [threads, items].find(Array.isArray)
  return list?.map(readContactThread).filter(thread => thread !== null) ?? null
}

export const sumContactUnread = (threads: readonly ContactThread[]): number =>
  threads.reduce((sum, { unread }) => sum + unread, 0)
