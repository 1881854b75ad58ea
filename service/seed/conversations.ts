import { statSync } from 'node:fs'

import { openThread } from '../contact/store'
import { type Service } from '../lib/service'
import { DAY, HOUR, MINUTE } from '../lib/time'
import { samplePath } from '../pictures/samplePictures'
import { BUYER } from './people'

interface SampleMessage {
  /** Whether the buyer wrote it. */
  isOwn: boolean
  content: string
  /** The other side's reaction. */
  reaction?: string
}

const own = (content: string, reaction?: string): SampleMessage => ({ isOwn: true, content, reaction })
const other = (content: string, reaction?: string): SampleMessage => ({ isOwn: false, content, reaction })

interface Conversation {
  peer: number
  lastAgo: number
  unread?: number
  messages: SampleMessage[]
}

const conversations = (): Conversation[] => [
  {
    peer: 2,
    lastAgo: 2 * DAY,
    messages: [
      own('Dzień dobry, czy mogę prosić o rzut mieszkania?'),
      other(`Oczywiście, przesyłam.[[CONTACT_ATTACHMENT]]${JSON.stringify(floorPlan())}`, '❤️'),
      own('Dziękuję, układ bardzo mi odpowiada.', '👍'),
    ],
  },
  {
    peer: 12,
    lastAgo: 9 * DAY,
    messages: [own('Czy ogłoszenie jest nadal aktualne?'), other('Niestety, właśnie podpisaliśmy umowę.', '😮')],
  },
  {
    peer: 6,
    lastAgo: 5 * HOUR,
    messages: [
      other('Widziałem, że szuka Pani czegoś z ogrodem. Za tydzień wystawiam dom.'),
      own('Chętnie obejrzę. Jaka to okolica?'),
      other('Spokojna ulica, do stacji dziesięć minut pieszo.'),
    ],
  },
  {
    peer: 3,
    lastAgo: 20 * MINUTE,
    unread: 2,
    messages: [
      own('Czy w budynku jest miejsce na rower?'),
      other('Tak, zamykana rowerownia na parterze.'),
      other('Mogę ją pokazać przy okazji prezentacji.'),
    ],
  },
]

function floorPlan() {
  const name = 'plan-2.webp'
  return { url: `/uploads/${name}`, name: 'rzut.webp', mimeType: 'image/webp', size: statSync(samplePath(name)).size }
}

export function addConversations({ db }: Service, now: number): void {
  for (const { peer, lastAgo, unread = 0, messages } of conversations()) {
    const startedAt = now - lastAgo - messages.length * 7 * MINUTE
    const threads = [openThread(db, BUYER, peer, startedAt), openThread(db, peer, BUYER, startedAt)] as const
    const ids = messages.map(({ isOwn, content, reaction }, index) => {
      const [senderId, recipientId] = isOwn ? [BUYER, peer] : [peer, BUYER]
      const createdAt = now - lastAgo - (messages.length - 1 - index) * 7 * MINUTE
      const messageId = db.insert('contactMessages', { senderId, recipientId, content, createdAt })
      if (reaction) db.insert('contactReactions', { messageId, userId: recipientId, emoji: reaction })
      return messageId
    })
    db.update('contactThreads', threads[0].id, { readUpTo: ids.at(-1 - unread) })
    db.update('contactThreads', threads[1].id, { readUpTo: ids.at(-1) })
  }
}
