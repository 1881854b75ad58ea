import { isRecord, type JsonRecord } from '@/core/read'
import { parseJson } from '@/core/values'

/** Reads server-sent events as they arrive: every data line is a record of its own, whatever it comes with. */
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
      // A line end may come in two pieces.
      const events = (rest + text).replace(/\r\n/g, '\n').split('\n\n')
      rest = events.pop() ?? ''
      events.forEach(readEvent)
    },
    /** The last event may lack the blank line after it. */
    end: () => readEvent(rest),
  }
}
