import { addToCalendar, type CalendarOutcome } from '@/core/calendar'
import { formatDate } from '@/core/dates'
import { t } from '@/core/i18n'
import { createPageCheck } from '@/core/pageCheck'
import { promptForSettings } from '@/core/promptForSettings'
import { calendar, type CalendarEvent } from '@/platform/calendar'
import { storage } from '@/platform/storage'
import { showDialog } from '@/ui'

import { gatherVisitFacts } from './calendarFacts'
import { buildCalendarNotes, isSamePerson, mergeContacts, REMINDERS, type VisitFacts } from './calendarNotes'

const HOUR_MS = 60 * 60 * 1000

type AcceptedVisit = {
  dealId: number
  offerId: number | null
  proposedDateIso: string
  /** Used if the listing has no title. */
  fallbackTitle: string
}

const asking = new Set<string>()

/** Asks once per deal and date whether to add the visit to the device's calendar. */
export async function offerPresentationCalendarAfterAcceptance(visit: AcceptedVisit): Promise<void> {
  const key = `@brontavi_dealroom_calendar_prompt_v1:${visit.dealId}:${Date.parse(visit.proposedDateIso)}`
  if (asking.has(key)) return
  asking.add(key)
  try {
    if ((await storage.get(key)) !== '1') await ask(visit, () => void storage.set(key, '1'))
  } finally {
    asking.delete(key)
  }
}

async function ask({ dealId, offerId, proposedDateIso, fallbackTitle }: AcceptedVisit, noteAnswer: () => void) {
  const availability = await calendar.getAvailability()
  if (availability === 'missing') return tell('missingTitle', 'missing')
  if (availability === 'unavailable') return
  const isStillHere = createPageCheck()
  const facts = await gatherVisitFacts(dealId, offerId)
  // Over another page it would be unclear which visit is meant. The chat asks again when it is next opened.
  if (!facts || !isStillHere()) return

  const add = { text: t('dealroom.visit.calendar.add') }
  const answer = await showDialog({
    title: t('dealroom.visit.calendar.promptTitle'),
    text: describeVisit(facts, proposedDateIso),
    buttons: [{ text: t('dealroom.visit.calendar.notNow'), style: 'cancel' }, add],
  })
  noteAnswer()
  if (answer !== add) return
  const outcome = await addToCalendar(buildEvent(facts, proposedDateIso, fallbackTitle))
  if (outcome === 'denied') {
    const texts = 'dealroom.visit.calendar.outcomes'
    return promptForSettings(t(`${texts}.deniedTitle`), t(`${texts}.denied`))
  }
  const words = outcomes[outcome]
  if (words) tell(...words)
}

function buildEvent(facts: VisitFacts, startIso: string, fallbackTitle: string): CalendarEvent {
  const startDate = new Date(startIso)
  const title = facts.offerTitle || fallbackTitle || t('dealroom.visit.calendar.defaultTitle')
  return {
    title: t('dealroom.visit.calendar.eventTitle', { title }),
    startDate,
    endDate: new Date(startDate.getTime() + HOUR_MS),
    notes: buildCalendarNotes(facts),
    timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    alarms: [{ relativeOffset: -REMINDERS.first }, { relativeOffset: -REMINDERS.second }],
    ...(facts.place && { location: facts.place }),
    ...(facts.pageUrl && { url: facts.pageUrl }),
  }
}

function describeVisit({ place, pageUrl, listingSide, otherSide }: VisitFacts, startIso: string): string {
  const isOne = otherSide !== null && isSamePerson(listingSide, otherSide)
  const people = isOne ? [mergeContacts(listingSide, otherSide)] : [listingSide, ...(otherSide ? [otherSide] : [])]
  const listed = (name: 'phone' | 'email') =>
    people
      .map(person => person[name])
      .filter(Boolean)
      .join(', ')
  const [phones, emails] = [listed('phone'), listed('email')]
  const lines = [
    `${formatDate(startIso, 'fullDay')}, ${formatDate(startIso, 'time')}`,
    place && `📍 ${place}`,
    pageUrl && `🔗 ${pageUrl}`,
    phones && `📞 ${phones}`,
    emails && `✉️ ${emails}`,
  ]
  return `${lines.filter(Boolean).join('\n')}\n\n${t('dealroom.visit.calendar.promptQuestion', REMINDERS)}`
}

type OutcomeText = 'writtenTitle' | 'written' | 'title' | 'noCalendar' | 'failed'

/** Messages by outcome. None after the calendar's own editor, which has shown the user the result. */
const outcomes: Partial<Record<CalendarOutcome, [OutcomeText, OutcomeText]>> = {
  written: ['writtenTitle', 'written'],
  noCalendar: ['title', 'noCalendar'],
  failed: ['title', 'failed'],
}

const tell = (title: OutcomeText | 'missingTitle', text: OutcomeText | 'missing') =>
  void showDialog({
    title: t(`dealroom.visit.calendar.outcomes.${title}`),
    text: t(`dealroom.visit.calendar.outcomes.${text}`),
  })
