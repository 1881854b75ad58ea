import { mkdirSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import Fastify, { type FastifyInstance } from 'fastify'

import { userOfToken } from './accounts/tokens'
import { hasBlocked } from './blocks/hasBlocked'
import { type Clock, systemClock } from './lib/clock'
import { Db } from './lib/database'
import { Files } from './lib/files/files'
import { lockFolder } from './lib/folderLock'
import { reportError } from './lib/fullDisk'
import { Outbox } from './lib/outbox'
import { LimitedServerResponse } from './lib/pipelining'
import { recordRequests } from './lib/requestLog'
import { answerError, configureHttp } from './lib/responses/configureHttp'
import { createRoute } from './lib/routes'
import { type Service } from './lib/service'
import { MINUTE, SECOND } from './lib/time'
import { ListingCache } from './listings/reading/listingCache'
import { samplePath } from './pictures/samplePictures'
import { cleanupJobs, listingLeft, listingOpened, routes, scheduledJobs } from './resources'
import { renewSamples } from './seed/renewSamples'
import { seedDatabase } from './seed/seedDatabase'
import { type Settings, defaultSettings } from './settings'
import { createTables, databaseFileName, hasTables, migrateTables } from './tables'
import { testApiRoutes } from './testApi/routes'

declare module 'fastify' {
  interface FastifyInstance {
    service: Service
  }
}

export interface ServiceOptions extends Partial<Settings> {
  clock?: Clock
}

/** The marketplace service, ready to `listen`. With a database in memory, closing it deletes all data. */
export function createService({ clock = systemClock(), ...options }: ServiceOptions = {}): FastifyInstance {
  const settings = { ...defaultSettings, ...options }
  const inMemory = settings.dataDir === ':memory:'
  const folder = inMemory ? mkdtempSync(join(tmpdir(), 'marketplace-')) : settings.dataDir
  mkdirSync(folder, { recursive: true })
  const unlockFolder = inMemory ? () => {} : lockFolder(folder)

  const db = new Db(inMemory ? ':memory:' : join(folder, databaseFileName))
  const service: Service = {
    settings,
    clock,
    db,
    outbox: new Outbox(db, clock, settings.print, (userId, otherId) => hasBlocked(db, userId, otherId)),
    files: new Files(join(folder, 'uploads'), samplePath),
    requestLog: [],
    listingCache: new ListingCache(db),
    listingOpened: (listing, before) => listingOpened.forEach(react => react(service, listing, before)),
    listingLeft: (listing, before) => listingLeft.forEach(react => react(service, listing, before)),
  }
  if (hasTables(db)) {
    migrateTables(db)
    if (settings.seed) db.transaction(() => renewSamples(service))
  } else
    db.transaction(() => {
      createTables(db)
      seedDatabase(service)
    })
  db.checkpoint()
  service.files.dropStrays()
  service.listingCache.open()

  const app = Fastify({
    http: { ServerResponse: LimitedServerResponse },
    frameworkErrors: answerError,
    // Otherwise apps that keep polling would delay the shutdown by more than a minute.
    forceCloseConnections: true,
    // Trusts `X-Forwarded-…` headers only from a proxy on this machine.
    trustProxy: 'loopback',
    // Closes idle connections, not slow ones.
    connectionTimeout: MINUTE,
  })
  app.decorate('service', service)
  app.addHook('onClose', async () => {
    db.close()
    unlockFolder()
    if (inMemory) rmSync(folder, { recursive: true, force: true })
  })
  configureHttp(app)
  recordRequests(app, service.requestLog, clock)
  runScheduledJobs(app, service)

  const route = createRoute(app, service, token => userOfToken(db, token, clock.now()))
  for (const addRoutes of routes) addRoutes(route, service, app)
  if (settings.hasTestApi) testApiRoutes(route, service, app)
  return app
}

/** Runs scheduled jobs before each request, so that no response is out of date, and every 10 s if there are none. */
function runScheduledJobs(app: FastifyInstance, service: Service): void {
  let cleanedAt = 0
  const catchUp = () => {
    const now = service.clock.now()
    const isTimeToClean = Math.abs(now - cleanedAt) >= MINUTE
    if (isTimeToClean) cleanedAt = now
    for (const work of isTimeToClean ? [...scheduledJobs, ...cleanupJobs] : scheduledJobs) {
      try {
        work(service, now)
      } catch (error) {
        reportError(error)
      }
    }
    service.listingCache.catchUp()
  }
  app.addHook('onRequest', async () => catchUp())
  const timer = setInterval(catchUp, 10 * SECOND)
  app.addHook('onClose', async () => clearInterval(timer))
}
