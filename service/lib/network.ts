import { type FastifyRequest } from 'fastify'

/**
 * The caller's network, for rate limits: the IPv4 address, or the first 64 bits of an IPv6 address, because callers can
 * choose the rest.
 */
export function networkOf({ ip }: FastifyRequest): string {
  const address = ip.replace(/^::ffff:/i, '')
  if (!address.includes(':')) return address
  const [start = [], end = []] = address.split('::').map(part => part.split(':').filter(Boolean))
  const left = Array<string>(Math.max(0, 8 - start.length - end.length)).fill('0')
  return [...start, ...left, ...end].slice(0, 4).join(':')
}
