import { type FastifyInstance } from 'fastify'
import { statfsSync } from 'node:fs'
import { availableParallelism, cpus, freemem, hostname, loadavg, totalmem } from 'node:os'
import { promisify } from 'node:util'

import { type Db } from '../lib/database'
import { type Service } from '../lib/service'
import { MINUTE, iso } from '../lib/time'
import { countActiveRadars } from './radarRoutes'
import { countOnlineUsers } from './users'

/** Returns a function that reads the metrics of this process and machine. */
export function createCoreMeter({ db, clock, files, requestLog }: Service, { server }: FastifyInstance) {
  const measureProcessors = createProcessorMeter()
  const countConnections = promisify(server.getConnections.bind(server))

  return async () => {
    const now = clock.now()
    const [load1, load5, load15] = loadavg() as [number, number, number]
    const disk = statfsSync(files.folder)
    const memory = process.memoryUsage()
    return {
      collectedAt: iso(now),
      host: hostname(),
      uptimeSec: Math.floor(process.uptime()),
      cpu: { percent: measureProcessors(), cores: availableParallelism(), load1, load5, load15 },
      memory: { usedBytes: totalmem() - freemem(), totalBytes: totalmem() },
      disk: { usedBytes: (disk.blocks - disk.bfree) * disk.bsize, totalBytes: disk.blocks * disk.bsize },
      process: { rssBytes: memory.rss, heapUsedBytes: memory.heapUsed, heapTotalBytes: memory.heapTotal },
      network: {
        requestsPerMin: requestLog.filter(({ time }) => time > now - MINUTE).length,
        activeConnections: await countConnections(),
      },
      // SQLite uses a single connection.
      database: { poolActive: 1, poolMax: 1, latencyMs: latencyOf(db) },
      app: {
        offersPending: count(db, "SELECT count(*) AS count FROM listings WHERE state = 'WAITING'"),
        activeUsers: countOnlineUsers(db, now),
        // Pushes are only stored, never sent, so all of them are in the queue.
        pushQueueDepth: count(db, "SELECT count(*) AS count FROM outbox WHERE kind = 'push'"),
        radarPushActive: countActiveRadars(db),
      },
    }
  }
}

const count = (db: Db, sql: string) => db.one<{ count: number }>(sql)!.count

function latencyOf(db: Db): number {
  const start = performance.now()
  db.one('SELECT 1')
  return Math.round((performance.now() - start) * 10) / 10
}

/** Returns a function that returns the CPU load in per cent since its last call. */
function createProcessorMeter(): () => number {
  const look = () => {
    const times = cpus().map(({ times }) => times)
    const idle = times.reduce((sum, each) => sum + each.idle, 0)
    return { idle, total: times.reduce((sum, each) => sum + Object.values(each).reduce((a, b) => a + b), 0) }
  }
  let last = look()
  let percent = 0
  return () => {
    const next = look()
    // CPU times are counted in ticks, so there may be none between two quick calls.
    if (next.total > last.total) percent = 100 * (1 - (next.idle - last.idle) / (next.total - last.total))
    last = next
    return Math.round(percent * 10) / 10
  }
}
