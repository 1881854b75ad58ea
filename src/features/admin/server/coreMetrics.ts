import { asRecord, firstPresent, type JsonRecord } from '@/core/read'

/** How the server and its machine are doing. Percentages are 0 to 100. */
export type CoreMetrics = {
  host: string
  uptimeSec: number
  cpu: { percent: number; cores: number; load1?: number; load5?: number }
  memory: Room
  disk: Room
  process: { rssBytes: number; heapUsedBytes: number; heapTotalBytes: number }
  network: { requestsPerMin: number; activeConnections: number }
  database: { poolActive: number; poolMax: number; latencyMs: number }
  app: { offersPending: number; activeUsers: number; pushQueueDepth: number; radarPushActive: number }
}

type Room = { usedBytes: number; totalBytes: number; percent: number }

const MEGABYTE = 1024 ** 2
const GIGABYTE = 1024 ** 3

const clamp = (value: number, least: number, most = Infinity) => Math.min(most, Math.max(least, value))

/** The first value present, as a number; `missing` if there is none, or it isn't a number. */
function readNumber(values: unknown[], missing = 0): number {
  const value = firstPresent(...values)
  const number = value === undefined ? missing : Number(value)
  return Number.isFinite(number) ? number : missing
}

const readIfPresent = (value: unknown) => (value == null ? undefined : readNumber([value]))

/** Servers name the same group in different ways. */
const groupOf = (payload: JsonRecord, ...names: string[]) => asRecord(firstPresent(...names.map(name => payload[name])))

/** `name` in bytes, under its long or short name, or in a larger unit. */
function readBytes(group: JsonRecord, name: string, unit = 'Mb'): number {
  const bytes = firstPresent(group[`${name}Bytes`], group[name])
  return bytes === undefined
    ? readNumber([group[name + unit]]) * (unit === 'Gb' ? GIGABYTE : MEGABYTE)
    : readNumber([bytes])
}

function readRoom(group: JsonRecord, unit?: string): Room {
  const total = clamp(readBytes(group, 'total', unit), 0)
  const usedBytes = clamp(readBytes(group, 'used', unit), 0, total || Infinity)
  const totalBytes = total || usedBytes
  const share = totalBytes ? Math.round((usedBytes / totalBytes) * 1000) / 10 : 0
  return { usedBytes, totalBytes, percent: readNumber([group.percent], share) }
}

/** Reads a response in any format that servers use. Null if it contains no metrics. */
export function readCoreMetrics(answer: unknown): CoreMetrics | null {
  const { metrics, core, data } = asRecord(answer)
  const payload = asRecord(firstPresent(metrics, core, data, answer))
  const tells = typeof payload.collectedAt === 'string' || typeof payload.host === 'string'
  if (!tells && ![payload.cpu, payload.memory, payload.disk].some(Boolean)) return null

  const cpu = groupOf(payload, 'cpu', 'processor')
  const process = groupOf(payload, 'process', 'node')
  const network = groupOf(payload, 'network', 'net')
  const database = groupOf(payload, 'database', 'db')
  const app = groupOf(payload, 'app', 'application')
  return {
    host: String(firstPresent(payload.host, payload.hostname) ?? 'brontavi-core'),
    uptimeSec: readNumber([payload.uptimeSec, payload.uptime, payload.uptimeSeconds]),
    cpu: {
      percent: clamp(readNumber([cpu.percent, cpu.usage, payload.cpuPercent]), 0, 100),
      cores: clamp(readNumber([cpu.cores, payload.cpuCores], 4), 1),
      load1: readIfPresent(cpu.load1),
      load5: readIfPresent(cpu.load5),
    },
    memory: readRoom(groupOf(payload, 'memory', 'ram', 'mem')),
    disk: readRoom(groupOf(payload, 'disk', 'storage'), 'Gb'),
    process: {
      rssBytes: readBytes(process, 'rss'),
      heapUsedBytes: readBytes(process, 'heapUsed'),
      heapTotalBytes: readBytes(process, 'heapTotal'),
    },
    network: {
      requestsPerMin: readNumber([network.requestsPerMin, network.rpm, payload.requestsPerMin]),
      activeConnections: readNumber([network.activeConnections, network.connections, payload.activeConnections]),
    },
    database: {
      poolActive: readNumber([database.poolActive, database.active, database.connections]),
      poolMax: readNumber([database.poolMax, database.max], 20),
      latencyMs: readNumber([database.latencyMs, database.latency, database.pingMs]),
    },
    app: {
      offersPending: readNumber([app.offersPending, app.pendingOffers]),
      activeUsers: readNumber([app.activeUsers, app.usersOnline]),
      pushQueueDepth: readNumber([app.pushQueueDepth, app.pushQueue]),
      radarPushActive: readNumber([app.radarPushActive, app.radarActive]),
    },
  }
}
