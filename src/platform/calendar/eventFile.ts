/*
 * Turns a calendar event into the text of an iCalendar file, with times in UTC and one alarm block
 * for each reminder.
 */
import { type CalendarEvent } from './types'

/** "20300501T100000Z" */
const stamp = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '')

/**
 * Line breaks come second: their new backslash would otherwise be doubled. "Flat 2, Main" becomes
 * "Flat 2\, Main".
 */
const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n')

/** Returns the event as an iCalendar file. */
export function makeEventFile(event: CalendarEvent, now: Date): string {
  // Alarm offsets are minutes from the start, negative before it: -60 gives "-PT60M".
  const { title, startDate, endDate, location, notes, url, alarms = [] } = event
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Brontavi//Marketplace//PL',
    'BEGIN:VEVENT',
    `UID:${stamp(startDate)}-${now.getTime()}@brontavi`,
    `DTSTAMP:${stamp(now)}`,
    `DTSTART:${stamp(startDate)}`,
    `DTEND:${stamp(endDate)}`,
    `SUMMARY:${escaped(title)}`,
    location && `LOCATION:${escaped(location)}`,
    notes && `DESCRIPTION:${escaped(notes)}`,
    url && `URL:${url}`,
    ...alarms.flatMap(({ relativeOffset }) => [
      'BEGIN:VALARM',
      'ACTION:DISPLAY',
      `DESCRIPTION:${escaped(title)}`,
      `TRIGGER:${relativeOffset < 0 ? '-' : ''}PT${Math.abs(relativeOffset)}M`,
      'END:VALARM',
    ]),
    'END:VEVENT',
    'END:VCALENDAR',
  ]
  // Drops the optional lines whose value is missing or empty. The format requires CRLF after every
  // line.
  return lines
    .filter(Boolean)
    .map(line => `${line}\r\n`)
    .join('')
}
