import { fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { type Reply } from '@/platform/http/fake'
import { BUYER } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, requestBodies, type, wait } from '@/testing/renderScreen'

import { BlockUserSheet } from './BlockUserSheet'
import { ReportSheet } from './ReportSheet'

const REPORTS = '/api/mobile/v1/reports'
const BLOCKS = '/api/mobile/v1/blocks'

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
})

const close = jest.fn()

const report = (targetType: 'offer' | 'user', targetId: number) =>
  renderScreen(<ReportSheet visible onClose={close} targetType={targetType} targetId={targetId} />)
const send = async () => {
  await press('Wyślij zgłoszenie')
  await wait(10)
}
const choose = () => fireEvent.press(screen.getByRole('radio', { name: /Oszustwo/ }))

test('shows an error if a report fails to send, and keeps its text for a retry', async () => {
  const replies: Record<string, Reply> = { [REPORTS]: { status: 503, json: {} } }
  fakeResponses(replies)
  report('offer', 57)
  await send()
  expect(requestBodies(REPORTS)).toEqual([])
  choose()
  type('Dodatkowy opis (opcjonalnie)', `  ${'x'.repeat(600)}`)
  expect(screen.getByText('500/500')).toBeOnTheScreen()
  await send()
  expect(screen.getByText('Nie udało się wysłać zgłoszenia')).toBeOnTheScreen()
  await press('OK')
  expect(screen.getByText('500/500')).toBeOnTheScreen()

  replies[REPORTS] = { status: 201, json: {} }
  await send()
  expect(screen.getByRole('heading', { name: 'Dziękujemy za zgłoszenie' })).toBeOnTheScreen()
  const reason = 'x'.repeat(498)
  const body = { targetType: 'OFFER', targetId: '57', category: 'SCAM', reason, reasonText: reason }
  expect(requestBodies(REPORTS)).toEqual([body, body])
})

test.each([
  [{ status: 429, json: { error_code: 'RATE_LIMITED', message: 'x' } }, 'Zbyt wiele zgłoszeń'],
  [{ status: 401, json: {} }, 'Wymagane zalogowanie'],
  [{ status: 422, json: { error_code: 'NEW', message: 'Już zgłoszone.' } }, 'Już zgłoszone.'],
  [{ status: 422, json: {} }, /napisz na .+@/],
])('explains the refusal %j of a report with "%s"', async (reply, text) => {
  fakeResponses({ [REPORTS]: reply })
  report('user', 57)
  choose()
  await send()
  expect(screen.getByText(text)).toBeOnTheScreen()
  expect(requestBodies(REPORTS)).toEqual([
    { targetType: 'USER', reportedUserId: 57, targetUserId: 57, category: 'SCAM' },
  ])
})

test.each<[string, number | null, Reply, string | null]>([
  ['succeeds', 7, { json: {} }, null],
  ['succeeds even when offline', 7, 'offline', null],
  [
    'fails if the user is an administrator',
    7,
    { status: 400, json: { error_code: 'CANNOT_BLOCK_ADMIN' } },
    'Nie można zablokować',
  ],
  ['fails without a user id', null, { json: {} }, 'Brak danych'],
])('blocking a user %s', async (_case, userId, reply, title) => {
  fakeResponses({ [BLOCKS]: reply })
  const onBlocked = jest.fn()
  close.mockClear()
  renderScreen(<BlockUserSheet visible onClose={close} userId={userId} onBlocked={onBlocked} />)
  await press('Zablokuj')
  await wait(500)
  expect([close, onBlocked].map(({ mock }) => mock.calls.length)).toEqual(title ? [0, 0] : [1, 1])
  if (title) expect(screen.getByText(title)).toBeOnTheScreen()
})
