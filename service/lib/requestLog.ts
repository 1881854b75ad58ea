import { type FastifyInstance } from 'fastify'

import { type Clock } from './clock'
import { iso } from './time'

const KEPT_LINES = 2000

interface RequestLogEntry {
  time: number
  line: string
}
/** The latest requests, oldest first. Without queries, tokens and bodies. */
export type RequestLog = RequestLogEntry[]

export function recordRequests(app: FastifyInstance, log: RequestLog, clock: Clock): void {
  app.addHook('onResponse', async (request, reply) => {
    const time = clock.now()
    const path = request.url.split('?')[0]
    const duration = Math.round(reply.elapsedTime)
    log.push({ time, line: `${iso(time)} ${request.method} ${path} ${reply.statusCode} ${duration} ms` })
    if (log.length > KEPT_LINES) log.shift()
  })
}
