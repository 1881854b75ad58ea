import { API_URL } from '@/core/serviceOrigin'
import { BUYER, makeSampleMessage, makeSampleThread, SELLER } from '@/testing/fixtures'

import {
  contactAttachmentKind,
  formatContactLastMessagePreview,
  groupedReactionEmojis,
  parseContactMessageParts,
  parseContactReactions,
  readContactChat,
  readContactThreads,
  sumContactUnread,
} from '.'

const marked = (file: object) => `[[CONTACT_ATTACHMENT]] ${JSON.stringify(file)}`

test.each<[string, string | undefined, string, object | null, string]>([
  ['Dzień dobry\n ', undefined, 'Dzień dobry\n ', null, 'Dzień dobry'],
  [`Umowa\n${marked({ url: 'a/umowa.pdf', size: 20480 })}`, undefined, 'Umowa', { size: 20480 }, 'Umowa'],
  [marked({ url: '/a', name: 'umowa.PDF', size: -5 }), undefined, '', { size: 0 }, '📎 Załącznik PDF'],
  [marked({ url: '/a', name: 'photo.HEIC' }), undefined, '', { url: `${API_URL}/a` }, '🖼 Zdjęcie'],
  [marked({ url: '/a' }), undefined, '', { name: 'Załącznik' }, '📎 Załącznik'],
  ['[[CONTACT_ATTACHMENT]]{', undefined, '[[CONTACT_ATTACHMENT]]{', null, '[[CONTACT_ATTACHMENT]]{'],
  ['Plan [[CONTACT_ATTACHMENT]]{', '/u/a.mp3', 'Plan', { name: 'a.mp3', mimeType: 'audio/mpeg' }, 'Plan'],
])('the message %j with the attachment field %j has the text %j', (content, address, text, attachment, preview) => {
  const parts = parseContactMessageParts(content, address)
  expect(parts.text).toBe(text)
  if (attachment) expect(parts.attachment).toMatchObject(attachment)
  else expect(parts.attachment).toBeNull()
  expect(formatContactLastMessagePreview(parts)).toBe(preview)
})

test('tells the kind of an attachment by its MIME type or its file name', () => {
  const kindOf = (name: string, mimeType = '') => contactAttachmentKind({ url: '', name, mimeType, size: 0 })
  const kinds = [
    kindOf('a', 'image/png'),
    kindOf('a.flac'),
    kindOf('a.mov'),
    kindOf('a', 'application/pdf'),
    kindOf('a'),
  ]
  expect(kinds).toEqual(['image', 'audio', 'video', 'pdf', 'file'])
})

test('accepts only the seven known reactions, and groups them in fixed order', () => {
  const reactions = parseContactReactions('{"5":"😂","6":" ❤️ ","7":"❤","8":"😂","9":null}')
  expect(Object.keys(reactions)).toEqual(['5', '6', '8'])
  expect(groupedReactionEmojis(reactions)).toEqual(['❤️', '😂'])
  expect([parseContactReactions('['), parseContactReactions(['👍']), parseContactReactions(3)]).toEqual([{}, {}, {}])
})

test('reads chat threads, and sums up their unread counts', () => {
  const unread = [{ unread: 2 }, { unread: undefined, unreadCount: '3' }, { unread: -1, unreadCount: 5 }]
  const threads = readContactThreads({ items: [...unread.map(makeSampleThread), { id: 3 }] })!
  expect(threads).toHaveLength(3)
  expect(sumContactUnread(threads)).toBe(5)
  expect(readContactThreads({ error: 'Sesja wygasła.' })).toBeNull()
})

test('reads a chat, and returns null for a response without messages', () => {
  const messages = [makeSampleMessage(1, SELLER, 'Dzień dobry', { isRead: true }), makeSampleMessage(2, BUYER, '')]
  expect(readContactChat({ messages, isTyping: 1 })).toMatchObject({
    isPeerTyping: false,
    messages: [{ key: '1', text: 'Dzień dobry', isRead: true }, { id: 2 }],
  })
  expect(readContactChat({ isTyping: true })).toBeNull()
})
