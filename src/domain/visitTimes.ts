/** Local midnights from tomorrow on. */
export const buildNextDays = (now: Date, count = 30): Date[] =>
  Array.from({ length: count }, (_, index) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + index + 1))

/** Every half hour from "08:00" to "20:00". */
export const buildHours = (): string[] =>
  Array.from({ length: 25 }, (_, index) => {
    const hour = String(8 + Math.floor(index / 2)).padStart(2, '0')
    return `${hour}:${index % 2 ? '30' : '00'}`
  })
