import { type ServerResponse } from 'node:http'
import { type Socket } from 'node:net'

import { type FastifyInstance } from 'fastify'

/** The last answer can have reached its reader before it counts as finished here: the next call may come that early. */
const MOST_UNANSWERED = 2

/**
 * Browsers, phones and proxies wait for an answer before they use its connection again. Whoever sends call after call
 * without waiting is cut off: a few packets full of them would keep everybody else waiting.
 */
export function cutOffFloods(app: FastifyInstance): void {
  const unanswered = new WeakMap<Socket, ServerResponse[]>()
  app.addHook('onRequest', ({ raw: call }, { raw: answer }, next) => {
    const before = (unanswered.get(call.socket) ?? []).filter(({ writableFinished }) => !writableFinished)
    if (before.length < MOST_UNANSWERED) {
      unanswered.set(call.socket, [...before, answer])
      next()
    } else {
      leaveRest(call.socket)
      call.destroy()
    }
  })
}

/**
 * Node.js reads a packet to its end also when its connection is closed, with an object for each call in it. This is what
 * it does itself when another protocol takes over; without it, only that time is lost.
 */
function leaveRest(socket: Socket & { parser?: { onIncoming: () => number } }): void {
  if (socket.parser) socket.parser.onIncoming = () => 2
}
