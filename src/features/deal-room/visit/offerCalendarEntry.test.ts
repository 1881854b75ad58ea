import { act, renderHook } from '@testing-library/react-native'

import { useCurrentDialog } from '@/core/dialog'
import { useAuthStore } from '@/core/session'
import { fakeCalendar } from '@/platform/calendar/fake'
import { BUYER, makeSampleDeal, makeSampleOffer, SELLER } from '@/testing/fixtures'
import { fakeResponses, wait } from '@/testing/renderScreen'

import { isSamePerson, toTelUri } from './calendarNotes'
import { offerPresentationCalendarAfterAcceptance } from './offerCalendarEntry'

const visit = { dealId: 7, offerId: 1, proposedDateIso: '2030-05-01T10:00:00.000Z', fallbackTitle: 'Oferta' }

test('offers each accepted visit for the calendar once, with address, contact and reminders', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const seller = { id: SELLER, name: 'Jan Kowalski', phone: '601 000 003', email: 'jan@example.com' }
  const deals = (status: string) => ({ json: [makeSampleDeal({ seller, offer: { id: 1, status } })] })
  const replies = {
    '/api/mobile/v1/deals': deals('OFF_MARKET'),
    '/api/mobile/v1/offers/1': {
      json: { offer: makeSampleOffer(1, { userId: SELLER, city: 'Kraków', district: '' }) },
    },
  }
  fakeResponses(replies)
  const dialog = renderHook(useCurrentDialog).result
  // The home is reserved for another buyer.
  await offerPresentationCalendarAfterAcceptance(visit)
  expect(dialog.current).toBeUndefined()
  replies['/api/mobile/v1/deals'] = deals('ACTIVE')
  const answer = async (button: string) => {
    await wait(10)
    act(() => dialog.current!.answer(dialog.current!.buttons!.find(({ text }) => text === button)!))
    await wait(10)
  }
  fakeCalendar.editorOutcome = 'canceled'
  void offerPresentationCalendarAfterAcceptance(visit)
  await answer('Dodaj do kalendarza')
  const [event] = fakeCalendar.edited
  expect(event).toMatchObject({
    title: expect.stringMatching(/^Prezentacja · Mieszkanie z balkonem/),
    endDate: new Date('2030-05-01T11:00:00.000Z'),
    location: expect.stringContaining('Kraków'),
    alarms: [{ relativeOffset: -90 }, { relativeOffset: -30 }],
    url: expect.stringMatching(/\/o\/1$/),
  })
  expect(event!.notes).toContain(
    ['   Telefon   601 000 003', '             tel:+48601000003', '   E-mail    jan@example.com'].join('\n'),
  )
  // Closing the editor without saving adds nothing to the calendar.
  expect(fakeCalendar.created).toEqual([])
  expect(dialog.current).toBeUndefined()

  await offerPresentationCalendarAfterAcceptance(visit)
  expect(dialog.current).toBeUndefined()

  // Without an editor, the event is written directly.
  fakeCalendar.editorOutcome = null
  void offerPresentationCalendarAfterAcceptance({ ...visit, proposedDateIso: '2030-05-02T10:00:00.000Z' })
  await answer('Dodaj do kalendarza')
  expect(fakeCalendar.created).toHaveLength(1)
  expect(dialog.current?.title).toBe('Zapisano')
})

test.each([
  ['+48 601 000 003', 'tel:+48601000003'],
  ['601 000 003', 'tel:+48601000003'],
  ['0601000003', 'tel:+48601000003'],
  ['48601000003', 'tel:+48601000003'],
  ['061000003', 'tel:+061000003'],
  ['112', null],
  ['', null],
])('the phone number "%s" has the link %s', (phone, link) => expect(toTelUri(phone)).toBe(link))

test.each([
  [{ id: 1 }, { id: 1 }, true],
  [{ phone: '601 000 003', email: 'a@b.pl' }, { phone: '601000003' }, true],
  [{ phone: '601000003', email: 'a@b.pl' }, { phone: '601000003', email: 'c@d.pl' }, false],
  [{ email: 'A@b.pl' }, { email: 'a@b.pl' }, true],
  [{}, {}, false],
])('the contacts %j and %j are the same person: %s', (one, other, expected) => {
  const nobody = { id: null, name: '', phone: '', email: '' }
  expect(isSamePerson({ ...nobody, ...one }, { ...nobody, ...other })).toBe(expected)
})
