import { t } from '@/core/i18n'
import { readText } from '@/core/read'
import { parseMaybeJson } from '@/core/values'

import { type Attachment, guessMimeType, isPdf, isSound, UNKNOWN_TYPE } from '../attachments'
import { resolveMediaUrl } from '../mediaUrl'
import { readNumberOrZero } from '../numberReaders'

/** Separates a message's text from its attachment, which follows as JSON. */
const CONTACT_ATTACHMENT_PREFIX = '[[CONTACT_ATTACHMENT]]'

export type MessageParts = { text: string; attachment: Attachment | null }

/** `address`: the attachment of an older message, which has a separate field for it. */
export function parseContactMessageParts(content: string, address?: unknown): MessageParts {
  const [text = '', ...rest] = content.split(CONTACT_ATTACHMENT_PREFIX)
  const attachment = readAttachment(parseMaybeJson(rest.join(CONTACT_ATTACHMENT_PREFIX).trim())) ?? readOlder(address)
  // An unreadable attachment stays in the text.
  return attachment ? { text: text.trim(), attachment } : { text: content, attachment }
}

function readAttachment({ url: address, name, mimeType, size }: Record<string, unknown>): Attachment | null {
  const url = resolveMediaUrl(address)
  if (!url) return null
  return {
    url,
    name: readText(name) || t('contact.attachment.name'),
    mimeType: readText(mimeType) || UNKNOWN_TYPE,
    size: Math.max(0, readNumberOrZero(size)),
  }
}

function readOlder(address: unknown): Attachment | null {
  const url = resolveMediaUrl(address)
  if (!url) return null
  const name = url.slice(url.lastIndexOf('/') + 1) || t('contact.attachment.name')
  return { url, name, mimeType: guessMimeType(name), size: 0 }
}

type ContactAttachmentKind = 'image' | 'audio' | 'video' | 'pdf' | 'file'

export function contactAttachmentKind(attachment: Attachment): ContactAttachmentKind {
  const { mimeType, name } = attachment
  if (/^image\//i.test(mimeType) || /\.(jpe?g|png|gif|webp|heic|heif)$/i.test(name)) return 'image'
  if (isSound(attachment)) return 'audio'
  if (/^video\//i.test(mimeType) || /\.(mp4|mov|webm)$/i.test(name)) return 'video'
  return isPdf(attachment) ? 'pdf' : 'file'
}

/** One line for lists of chats, in the current language; empty for an empty message. */
export function formatContactLastMessagePreview({ text, attachment }: MessageParts): string {
  if (text.trim() || !attachment) return text.trim()
  return t(`contact.attachment.${contactAttachmentKind(attachment)}`, { name: attachment.name })
}
