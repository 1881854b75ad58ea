let format: Intl.DateTimeFormat | undefined

/** What the clocks of Warsaw show, where rates come out and administrators count their days. The hour is 0 to 23. */
export function readWarsawClock(time: number) {
  // Making it takes longer than anything else at the start of the app.
  format ??= new Intl.DateTimeFormat('en-GB', {
    timeZone: 'Europe/Warsaw',
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
  })
  const parts = format.formatToParts(time)
  const read = (type: Intl.DateTimeFormatPartTypes) => Number(parts.find(part => part.type === type)?.value)
  return { year: read('year'), month: read('month'), day: read('day'), hour: read('hour'), minute: read('minute') }
}
