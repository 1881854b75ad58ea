import { t } from '@/core/i18n'
import { digitsOf } from '@/core/phone'

/** Unknown texts are empty. */
export type Contact = { id: number | null; name: string; phone: string; email: string }

export type VisitFacts = {
  dealId: number
  /** The listing's own title, or empty. */
  offerTitle: string
  place: string
  isGeocoded: boolean
  pageUrl: string | null
  mapUrl: string | null
  listingSide: Contact
  otherSide: Contact | null
}

/** In minutes before the visit. */
export const REMINDERS = { first: 90, second: 30 }

const DIVIDER = '─'.repeat(40)

/** Notes of the calendar entry: listing, address, directions and contacts. */
export function buildCalendarNotes(facts: VisitFacts): string {
  const { dealId, offerTitle, place, isGeocoded, pageUrl, mapUrl } = facts
  const say = (text: 'offer' | 'address' | 'page' | 'directions' | 'contact') => `▸ ${note(text)}`
  return [
    DIVIDER,
    `  BRONTAVI™  ·  Dealroom TX-${dealId}`,
    DIVIDER,
    '',
    note('heading'),
    note('confirmed'),
    '',
    ...(offerTitle ? [say('offer'), `   ${offerTitle}`, ''] : []),
    say('address'),
    `   ${place || note('noAddress')}`,
    ...(isGeocoded ? [`   ${note('geocoded')}`] : []),
    '',
    ...(pageUrl ? [say('page'), `   ${pageUrl}`, ''] : []),
    ...(mapUrl ? [say('directions'), `   ${mapUrl}`, ''] : []),
    say('contact'),
    '',
    ...contactLines(facts),
    '',
    DIVIDER,
    t('dealroom.visit.calendar.notes.reminders', REMINDERS),
  ].join('\n')
}

type NoteText = 'heading' | 'confirmed' | 'noAddress' | 'geocoded' | 'noContact' | 'sameContact' | 'phone' | 'email'

const note = (text: NoteText | 'offer' | 'address' | 'page' | 'directions' | 'contact') =>
  t(`dealroom.visit.calendar.notes.${text}`)

function contactLines({ listingSide, otherSide }: VisitFacts): string[] {
  if (otherSide && isSamePerson(listingSide, otherSide)) {
    const hasOtherName = otherSide.name !== '' && otherSide.name !== listingSide.name
    return [
      `   ${listingSide.name}`,
      ...(hasOtherName ? [`   ${t('dealroom.visit.calendar.notes.samePerson', { name: otherSide.name })}`] : []),
      `   ${note('sameContact')}`,
      '',
      ...channelLines(mergeContacts(listingSide, otherSide)),
    ]
  }
  const side = (text: 'listingSide' | 'otherSide', contact: Contact) => [
    `   ▸ ${t(`dealroom.visit.calendar.notes.${text}`, { name: contact.name })}`,
    ...channelLines(contact),
  ]
  return [...side('listingSide', listingSide), ...(otherSide ? side('otherSide', otherSide) : [])]
}

const LABEL_WIDTH = 10
const INDENT = ' '.repeat(3 + LABEL_WIDTH)

function channelLines({ phone, email }: Contact): string[] {
  const link = toTelUri(phone)
  const lines = [
    ...(phone ? [`   ${note('phone').padEnd(LABEL_WIDTH)}${phone}`] : []),
    ...(link ? [INDENT + link] : []),
    ...(email ? [`   ${note('email').padEnd(LABEL_WIDTH)}${email}`, `${INDENT}mailto:${email}`] : []),
  ]
  return [...(lines.length > 0 ? lines : [`   ${note('noContact')}`]), '']
}

export const mergeContacts = (contact: Contact, other: Contact): Contact => ({
  ...contact,
  phone: contact.phone || other.phone,
  email: contact.email || other.email,
})

/** Whether the listing's contact and the deal's are the same person. */
export function isSamePerson(a: Contact, b: Contact): boolean {
  if (a.id !== null && a.id === b.id) return true
  const [phones, emails] = [[a, b].map(({ phone }) => digitsOf(phone)), [a, b].map(({ email }) => email.toLowerCase())]
  const isSame = ([one, other]: string[]) => one !== '' && one === other
  if (phones.some(Boolean)) return isSame(phones) && (isSame(emails) || emails.includes(''))
  return isSame(emails)
}

/** Returns a `tel:` link, or null if `phone` isn't a number. Polish numbers may lack the country code. */
export function toTelUri(phone: string): string | null {
  const digits = digitsOf(phone)
  if (!digits) return null
  if (phone.trim().startsWith('+')) return `tel:+${digits}`
  if (/^[1-9]\d{8}$/.test(digits)) return `tel:+48${digits}`
  if (/^0\d{9}$/.test(digits)) return `tel:+48${digits.slice(1)}`
  return digits.length >= 9 && digits.length <= 15 ? `tel:+${digits}` : null
}
