import { readCoreMetrics } from './coreMetrics'
import { formatBytesShort, formatUptime } from './coreTexts'

const MB = 1024 ** 2

test('reads metrics under all known field names, in any unit', () => {
  const ofCpu = (cpu: object) => readCoreMetrics({ metrics: { cpu } })?.cpu
  expect(ofCpu({ percent: 130, cores: 0 })).toMatchObject({ percent: 100, cores: 1, load5: undefined })
  expect(ofCpu({ usage: '12.5', load5: 0 })).toMatchObject({ percent: 12.5, cores: 4, load5: 0 })

  const ofRooms = (rooms: object) => readCoreMetrics({ data: { host: 'a', ...rooms } })
  expect(ofRooms({ ram: { usedMb: 512, totalMb: 2048 } })?.memory).toEqual({
    usedBytes: 512 * MB,
    totalBytes: 2048 * MB,
    percent: 25,
  })
  expect(ofRooms({ memory: { used: 0, usedMb: 300 } })?.memory).toMatchObject({ usedBytes: 0, percent: 0 })
  expect(ofRooms({ memory: { used: 9, total: 3 } })?.memory).toMatchObject({ usedBytes: 3, percent: 100 })
  expect(ofRooms({ storage: { usedGb: 61, totalGb: 100, percent: 63.25 } })?.disk.percent).toBe(63.25)
})

test.each([{ status: 'ok' }, { metrics: 5 }, null])(
  'returns null for the response %j, which contains no metrics',
  answer => expect(readCoreMetrics(answer)).toBeNull(),
)

test('formats byte sizes and uptimes with their largest units only', () => {
  expect([-5, 1023, 1536, MB - 1, MB, 16 * 1024 * MB].map(formatBytesShort)).toEqual([
    ...['0 B', '1023 B', '2 KB', '1024 KB', '1.0 MB', '16.0 GB'],
  ])
  expect([59.9, 3661, 86_400].map(formatUptime)).toEqual(['0m 59s', '1h 1m', '1d 0h 0m'])
})
