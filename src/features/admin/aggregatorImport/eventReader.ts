import { isRecord, type JsonRecord } from '@/core/read'
import { parseJson } from '@/core/values'

/** Parser for a stream of server-sent events. Each `data:` line is a JSON record; other fields are ignored. */
export function makeEventReader(onEvent: (event: JsonRecord) => void) {
  let rest = ''
  const readEvent = (text: string) => {
    for (const line of text.split('\n')) {
      const [, data] = /^data:(.*)$/.exec(line.trim()) ?? []
      const event = data ? parseJson(data) : null
      if (isRecord(event)) onEvent(event)
    }
  }
  return {
    read: (text: string) => {
      // Includes `rest`, because a chunk may end between CR and LF.
      const events = (rest + text).replace(/\r\n/g, '\n').split('\n\n')
      rest = events.pop() ?? ''
      events.forEach(readEvent)
    },
    /** The last event may lack the blank line after it. */
    end: () => readEvent(rest),
  }
}
