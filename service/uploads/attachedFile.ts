import { type Files } from '../lib/files/files'
import { httpErrors } from '../lib/httpErrors'
import { isRecord } from '../lib/validation'

/** Precedes the JSON of an attachment in a chat message. */
const MARKER = /\[\[(?:deal|contact)_attachment\]\]/i

/**
 * Throws unless an attachment in the message is stored here. The recipient's app loads it automatically, so a foreign
 * URL would reveal their IP address.
 */
export function requireStoredFile(files: Files, content: string): void {
  const [start = '', json, ...more] = content.split(MARKER)
  // Apps also treat a message of pure JSON as an attachment.
  const file = parseRecord(json ?? start)
  if (json === undefined && !file) return
  const isReadInOneWay = more.length === 0 && (json === undefined || !start.startsWith('{'))
  if (!isReadInOneWay || !files.holds(file?.url))
    throw httpErrors.invalid('Tego pliku tu nie ma. Dodaj go jeszcze raz.')
}

function parseRecord(json: string): Record<string, unknown> | null {
  try {
    const value: unknown = JSON.parse(json)
    return isRecord(value) ? value : null
  } catch {
    return null
  }
}
