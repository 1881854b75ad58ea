import { type IncomingMessage, ServerResponse } from 'node:http'
import { type Socket } from 'node:net'

/**
 * One would do for clients that don't pipeline, but a response may reach its client before it counts as finished here.
 */
const MAX_AT_ONCE = 3

const unanswered = new WeakMap<Socket, number>()
const count = (socket: Socket, change: number) => {
  const now = (unanswered.get(socket) ?? 0) + change
  unanswered.set(socket, now)
  return now
}

/**
 * Real clients don't pipeline. A socket with more open requests than `MAX_AT_ONCE` is destroyed: parsing the rest of
 * its packets would block the event loop.
 */
export class LimitedServerResponse<Call extends IncomingMessage = IncomingMessage> extends ServerResponse<Call> {
  constructor(...given: ConstructorParameters<typeof ServerResponse<Call>>) {
    super(...given)
    const { socket } = given[0]
    // Counts down only after the whole packet is parsed. Otherwise quick responses would never reach the limit.
    this.once('close', () => setImmediate(count, socket, -1))
    if (count(socket, 1) > MAX_AT_ONCE) cutOff(socket)
  }
}

/**
 * Node.js parses a packet to its end even if the socket is destroyed. Returning 2 makes its parser skip the rest, as
 * for protocol upgrades. `parser` is internal: without it, only that time is lost.
 */
function cutOff(socket: Socket & { parser?: { onIncoming: () => number } }): void {
  if (socket.parser) socket.parser.onIncoming = () => 2
  socket.destroy()
}
