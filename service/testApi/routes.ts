import { type FastifyRequest } from 'fastify'

import { httpErrors } from '../lib/httpErrors'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { decimal, read, time } from '../lib/validation'
import { seedDatabase } from '../seed/seedDatabase'

/** Whether the request comes from this machine, and not from another site open in its browser. */
function isOurs({ ip, headers: { host = '', origin } }: FastifyRequest): boolean {
  const isLocal = ['127.0.0.1', '::1', '::ffff:127.0.0.1'].includes(ip)
  const isOwnName = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/i.test(host)
  return isLocal && isOwnName && (origin === undefined || origin === `http://${host}`)
}

/** For browser tests and manual testing: reads mails, moves the clock, resets the data. */
export const testApiRoutes: Routes = (route, service, app) => {
  const { clock, db, outbox } = service

  app.addHook('onRequest', async request => {
    // The matched route, because the URL itself can be encoded in many ways.
    if (request.routeOptions.url?.startsWith('/__test/') && !isOurs(request)) throw httpErrors.notFound()
  })

  route('open', 'GET /__test/outbox', ({ query }) => ({ items: outbox.items(query.kind, query.to) }))

  route('open', 'POST /__test/clock', ({ body }) => {
    if (body.now !== undefined) clock.moveTo(read(body, { now: time }).now)
    if (body.advanceMs !== undefined) clock.moveTo(clock.now() + read(body, { advanceMs: decimal() }).advanceMs)
    return { now: iso(clock.now()) }
  })

  route.async('open', 'POST /__test/reset', async () => {
    clock.reset()
    db.clear()
    seedDatabase(service)
    return {}
  })
}
