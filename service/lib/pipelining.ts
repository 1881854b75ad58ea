import { type IncomingMessage, ServerResponse } from 'node:http'
import { type Socket } from 'node:net'

/** Whoever waits for answers never has more: one may reach its reader a little before it counts as finished here. */
const MAX_AT_ONCE = 3

const unanswered = new WeakMap<Socket, number>()
const count = (socket: Socket, change: number) => {
  const now = (unanswered.get(socket) ?? 0) + change
  unanswered.set(socket, now)
  return now
}

/**
 * Node.js makes one for every call, also for those that it refuses by itself. Browsers, phones and proxies wait for an
 * answer before they use its connection again. Whoever sends call after call without waiting is cut off: a few packets
 * full of them would keep everybody else waiting.
 */
export class LimitedServerResponse<Call extends IncomingMessage = IncomingMessage> extends ServerResponse<Call> {
  constructor(...given: ConstructorParameters<typeof ServerResponse<Call>>) {
    super(...given)
    const { socket } = given[0]
    // Quick answers are finished while their packet is still being read: nobody else had a turn in between.
    this.once('close', () => setImmediate(count, socket, -1))
    if (count(socket, 1) > MAX_AT_ONCE) cutOff(socket)
  }
}

/**
 * Node.js reads a packet to its end also when its connection is closed, with an object for each call in it. This is what
 * it does itself when another protocol takes over; without it, only that time is lost.
 */
function cutOff(socket: Socket & { parser?: { onIncoming: () => number } }): void {
  if (socket.parser) socket.parser.onIncoming = () => 2
  socket.destroy()
}
