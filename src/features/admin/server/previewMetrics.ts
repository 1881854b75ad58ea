import { settings } from '@/settings'

import { type CoreMetrics, readCoreMetrics } from './coreMetrics'

const GIGABYTE = 1024 ** 3
const SAMPLE_UPTIME_S = 12 * 86_400

/** Fake metrics that change with time, for the showroom. */
export function makePreviewMetrics(now = Date.now()): CoreMetrics {
  const time = now / 1000
  const wave = (middle: number, swing: number, pace: number) => middle + swing * Math.sin(time * pace)
  const count = (middle: number, swing: number, pace: number) => Math.round(wave(middle, swing, pace))
  return readCoreMetrics({
    host: `${new URL(settings.serviceOrigin).hostname} (podgląd)`,
    uptimeSec: SAMPLE_UPTIME_S + (time % 3600),
    cpu: { percent: Math.max(4, wave(38, 22, 0.9)), load1: wave(0.42, 0.28, 1.1), load5: wave(0.38, 0.18, 0.6) },
    memory: { totalBytes: 16 * GIGABYTE, usedBytes: 16 * GIGABYTE * wave(0.42, 0.08, 0.7) },
    disk: { totalBytes: 256 * GIGABYTE, usedBytes: 256 * GIGABYTE * wave(0.61, 0.03, 0.25) },
    process: { rssMb: wave(420, 80, 0.5), heapUsedMb: wave(180, 40, 0.8), heapTotalMb: 256 },
    network: { requestsPerMin: count(120, 45, 1.3), activeConnections: count(38, 12, 0.7) },
    database: { poolActive: count(6, 3, 1.1), latencyMs: count(14, 8, 1.5) },
    app: {
      offersPending: count(3, 2, 0.4),
      activeUsers: count(24, 10, 0.55),
      pushQueueDepth: count(5, 4, 0.9),
      radarPushActive: count(18, 6, 0.45),
    },
  })!
}
