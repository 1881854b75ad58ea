/*
 * Writes a file into the text of a chat message and finds it again when the message is read.
 * Reading collects candidates from the text and from many possible fields, and the first with a
 * usable URL becomes the attachment. Its name and type then complete each other. The bubble text
 * is cleaned afterwards, since that step needs the attachment that was found. Writing and cleaning
 * both rely on the marker and its JSON sharing one line.
 */
import { t } from '@/core/i18n'
import { asRecord, firstFilled, firstText, isRecord, type JsonRecord, readText } from '@/core/read'
import { parseMaybeJson } from '@/core/values'

import { type Attachment, guessMimeType } from '../../attachments'
import { resolveMediaUrl } from '../../mediaUrl'
import { readNumberOrZero } from '../../numberReaders'

/** Marks an attachment in a message text. Other apps write it in upper case. */
const MARKER = '[[deal_attachment]]'
/**
 * Matches either case, yet any match is as long as `MARKER`, so the parser may skip
 * `MARKER.length` characters.
 */
const marker = /\[\[deal_attachment\]\]/i

/** The text of a message with an uploaded file. */
export function buildAttachmentMessage({ url, name, mimeType, size }: Attachment, caption: string): string {
  // `JSON.stringify` escapes line breaks, so the JSON stays on the marker's line, and the cleaning
  // can remove it up to the line's end.
  const attachment = MARKER + JSON.stringify({ url, name, mimeType, size })
  return caption ? `${caption}\n${attachment}` : attachment
}

/** The attachment of a message, whichever field has it; null if there is none. */
export function resolveAttachmentFromMessage(text: string, message: JsonRecord): Attachment | null {
  const content = text.trim()
  const { file, document, media } = message
  const data = parseMaybeJson(message.data)
  // The order is the priority: the text itself, then attachment fields, then nested data, and last
  // the loose fields of the message. The message's own `name` and `size` are used only there.
  const candidates = [
    content.startsWith('{') ? parseMaybeJson(content) : null,
    parseDealAttachmentFromContent(content),
    ...listOf(message.attachment, message.attachments, message.messageAttachments),
    ...listOf(file, message.files),
    document,
    media,
    parseMaybeJson(message.payload).attachment,
    parseMaybeJson(message.metadata).attachment,
    data.attachment,
    data.file,
    flatFields(message),
  ]
  for (const candidate of candidates) {
    if (!candidate) continue
    // A bare string counts as the URL. A candidate without a usable URL doesn't end the search.
    const attachment = readAttachment(typeof candidate === 'string' ? { url: candidate } : asRecord(candidate))
    if (attachment) return attachment
  }
  return null
}

/**
 * Flattens one level, so a field may hold a single attachment or an array of them. Missing values
 * stay in the list, and the caller's loop skips them.
 */
const listOf = (...values: unknown[]): unknown[] => values.flat()

// prettier-ignore
const URL_NAMES = [
  'url', 'uri', 'path', 'fileUrl', 'filePath', 'href', 'src', 'downloadUrl', 'publicUrl', 'link', 'location',
  'previewUrl', 'resourceUrl', 'storageUrl', 'key', 'Key',
]

function readAttachment(json: JsonRecord): Attachment | null {
  const url = resolveMediaUrl(firstText(json, ...URL_NAMES))
  if (!url) return null
  // The order matters: the name helps to guess a missing type, and the type then gives a name
  // without a dot its extension. "plan" with application/pdf becomes "plan.pdf".
  const name = readText(firstFilled(json.name, json.fileName)) || fileNameFromUrl(url)
  const mimeType = readText(firstFilled(json.mimeType, json.type)) || guessMimeType(name)
  return {
    url,
    name: ensureAttachmentFileName(name, mimeType),
    mimeType,
    size: readNumberOrZero(json.size ?? json.sizeBytes ?? json.fileSize),
  }
}

function flatFields(message: JsonRecord): JsonRecord | null {
  const { fileUrl, attachmentUrl, downloadUrl, documentUrl, mediaUrl, path } = message
  const url = firstFilled(fileUrl, attachmentUrl, downloadUrl, documentUrl, mediaUrl, path)
  if (url === undefined) return null
  return {
    url,
    name: firstFilled(message.fileName, message.attachmentName, message.name),
    mimeType: firstFilled(message.mimeType, message.contentType),
    size: message.fileSize ?? message.size,
  }
}

export function fileNameFromUrl(url: string): string {
  // The query goes first because it may contain slashes: "/a/u%20m.pdf?next=/b" gives "u m.pdf".
  const name = url.replace(/[?#].*$/, '').replace(/^.*\//, '')
  try {
    return decodeURIComponent(name)
  } catch {
    // `decodeURIComponent` throws on a broken escape such as "%zz"; the raw name is kept then.
    return name
  }
}

function ensureAttachmentFileName(name: string, mimeType: string): string {
  if (name.includes('.')) return name
  const [kind, subtype] = mimeType.toLowerCase().split('/')
  if (mimeType.toLowerCase().includes('pdf')) return `${name || t('dealroom.chat.defaultDocName')}.pdf`
  // "voice" with audio/mpeg becomes "voice.mpeg"; a type without a subtype gets "m4a".
  if (kind === 'audio') return `${name || t('dealroom.chat.defaultAudioName')}.${subtype || 'm4a'}`
  return name || t('dealroom.chat.defaultDocName')
}

/** The JSON behind the marker; text after it is ignored. */
function parseDealAttachmentFromContent(content: string): JsonRecord | null {
  const index = content.search(marker)
  if (index < 0) return null
  const rest = content.slice(index + MARKER.length).trim()
  // Parsing all of the rest fails if other text follows the JSON. An empty record signals that,
  // and only then is the object cut out by its braces.
  const whole = parseMaybeJson(rest)
  return Object.keys(whole).length > 0 ? whole : parseMaybeJson(extractJsonObjectFromSlice(rest))
}

/** The text from the first brace to its closing one. Braces in strings don't count. */
function extractJsonObjectFromSlice(text: string): string {
  // Without a brace `start` is -1, the loop doesn't run and the result is empty, as it is for an
  // object that isn't closed.
  const start = text.indexOf('{')
  let depth = 0
  let isInText = false
  for (let index = start; index >= 0 && index < text.length; index++) {
    const sign = text[index]
    // Skips the character after a backslash, so an escaped quote doesn't end the string. In
    // {"name":"{"} ok the inner brace isn't counted, and the cut ends before " ok".
    if (isInText && sign === '\\') index++
    else if (sign === '"') isInText = !isInText
    else if (!isInText && sign === '{') depth++
    else if (!isInText && sign === '}' && --depth === 0) return text.slice(start, index + 1)
  }
  return ''
}

/** The text for the bubble beside the file. */
export function stripChatAttachmentDecorations(content: string, attachment: Attachment | null): string {
  if (!attachment) return content
  const text = content.trim()
  // A message that is nothing but the file's JSON has no words for the bubble.
  if (text.startsWith('{') && isRecord(parseMaybeJson(text)) && /"url"\s*:/i.test(text)) return ''
  // Whitespace is collapsed last, to close the gaps that the removals leave. Line breaks in a
  // caption become spaces too.
  return text
    .replace(/\[\[deal_attachment\]\].*/i, '')
    .replace(/Załącznik:.*/gi, '')
    .replaceAll(attachment.url, '')
    .replace(/\s+/g, ' ')
    .trim()
}
