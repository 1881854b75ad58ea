const units = [
  { size: 1024 ** 3, name: 'GB', decimals: 1 },
  { size: 1024 ** 2, name: 'MB', decimals: 1 },
  { size: 1024, name: 'KB', decimals: 0 },
]

/** "16.0 GB", "2 KB", "5 B". */
export function formatBytesShort(bytes: number): string {
  const unit = units.find(({ size }) => bytes >= size)
  return unit ? `${(bytes / unit.size).toFixed(unit.decimals)} ${unit.name}` : `${Math.round(Math.max(0, bytes))} B`
}

/** The two or three largest units: "12d 0h 5m", "1h 1m", "0m 59s". */
export function formatUptime(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds))
  const days = Math.floor(whole / 86_400)
  const hours = Math.floor(whole / 3600) % 24
  const minutes = `${Math.floor(whole / 60) % 60}m`
  if (days) return `${days}d ${hours}h ${minutes}`
  return hours ? `${hours}h ${minutes}` : `${minutes} ${whole % 60}s`
}

export const formatPercent = (percent: number) => `${percent.toFixed(1)}%`

/** Colour of a load, by severity. */
export function toneForPercent(percent: number) {
  if (percent >= 90) return 'danger'
  return percent >= 75 ? 'warning' : 'accent'
}
