import { HttpError } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { type Routes } from '../lib/routes'
import { SECOND, iso } from '../lib/time'
import { integer, read, withDefault } from '../lib/validation'
import { createCoreMeter } from './coreMetrics'
import { isOn, setSwitch, switchChangedAt } from './switches'

const STARTS_WITHIN = 3 * SECOND

const PATH = '/api/mobile/v1/admin/core'

/** CORE is the server monitor in the console. Turning it off hides the metrics, but doesn't stop the marketplace. */
export const coreRoutes: Routes = (route, service, app) => {
  const { db, clock, requestLog } = service
  const readMetrics = createCoreMeter(service, app)
  // Always on after a restart.
  setSwitch(db, 'core', true, 0)
  const isOnline = () => isOn(db, 'core') && clock.now() >= switchChangedAt(db, 'core') + STARTS_WITHIN

  const metricPaths = [
    `GET ${PATH}/metrics`,
    `GET ${PATH}/health`,
    'GET /api/admin/core/metrics',
    'GET /api/admin/core/health',
  ]
  route.async('admin', metricPaths, async () => {
    if (!isOnline()) throw new HttpError(503, untranslated('CORE jest wyłączony.'), { error_code: 'CORE_OFFLINE' })
    return { metrics: await readMetrics() }
  })

  route('admin', `POST ${PATH}/start`, () => {
    if (isOnline()) return { state: 'online', message: 'CORE już działa.' }
    if (!isOn(db, 'core')) setSwitch(db, 'core', true, clock.now())
    return { state: 'starting', message: 'CORE uruchamia się.' }
  })

  route('admin', `POST ${PATH}/stop`, () => {
    setSwitch(db, 'core', false, clock.now())
    return { state: 'offline', message: 'CORE jest wyłączony.' }
  })

  route('admin', `GET ${PATH}/logs`, ({ query }) => {
    const { lines } = read(query, { lines: withDefault(integer({ min: 1, max: 2000 }), 100) })
    return {
      logs: requestLog
        .slice(-lines)
        .map(({ line }) => line)
        .join('\n'),
      pm2: `node ${process.version}, pid ${process.pid}`,
      collectedAt: iso(clock.now()),
    }
  })
}
