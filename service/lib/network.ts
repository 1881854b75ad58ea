import { type FastifyRequest } from 'fastify'

/**
 * Where a caller is, as far as tries are counted: the address, or of a long one the half that stands for the
 * connection, since callers can choose the other half.
 */
export function networkOf({ ip }: FastifyRequest): string {
  const address = ip.replace(/^::ffff:/i, '')
  if (!address.includes(':')) return address
  const [start = [], end = []] = address.split('::').map(part => part.split(':').filter(Boolean))
  const left = Array<string>(Math.max(0, 8 - start.length - end.length)).fill('0')
  return [...start, ...left, ...end].slice(0, 4).join(':')
}
