import { readText } from '@/core/read'
import { parseMaybeJson } from '@/core/values'

// The heart and the exclamation marks need the variation selector U+FE0F to show in colour.
export const MESSAGE_TAPBACKS = ['\u2764\uFE0F', '👍', '👎', '😂', '😮', '\u203C\uFE0F', '❓'] as const

export type Tapback = (typeof MESSAGE_TAPBACKS)[number]

/** By the id of the user who reacted. */
export type Reactions = Readonly<Record<string, Tapback>>

export function parseContactReactions(value: unknown): Reactions {
  const reactions: Record<string, Tapback> = {}
  for (const [userId, sign] of Object.entries(parseMaybeJson(value))) {
    const tapback = MESSAGE_TAPBACKS.find(known => known === readText(sign))
    if (userId && tapback) reactions[userId] = tapback
  }
  return reactions
}

/** Each reaction once, in the order of `MESSAGE_TAPBACKS`. */
export const groupedReactionEmojis = (reactions: Reactions): Tapback[] => {
  const given = new Set(Object.values(reactions))
  return MESSAGE_TAPBACKS.filter(tapback => given.has(tapback))
}

/** Replaces the user's reaction; null removes it. */
export function withReaction(reactions: Reactions, userId: number, tapback: Tapback | null): Reactions {
  const { [userId]: _, ...others } = reactions
  return tapback ? { ...others, [userId]: tapback } : others
}
