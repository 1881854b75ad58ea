import { isRecord } from '../lib/validation'
import { type Files } from '../lib/files/files'
import { httpErrors } from '../lib/httpErrors'

/** Behind it a chat text brings a file, as JSON. */
const MARKER = /\[\[(?:deal|contact)_attachment\]\]/i

/** Readers' devices fetch the file of a message by themselves: it has to be one that the service holds. */
export function requireStoredFile(files: Files, content: string): void {
  const [start = '', json, ...more] = content.split(MARKER)
  // Apps take a text that is nothing but JSON for a file, too.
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
