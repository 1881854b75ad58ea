import { useAuthStore } from '@/core/session'
import { fakeHttp } from '@/platform/http/fake'

import { cancelOpenHouseEvent, createOpenHouseEvent } from './mutations'

test.each([
  ['PUBLISHED', true],
  ['CANCELLED', false],
])('an open house that is found as %s after a lost response counts as created: %p', async (status, isMade) => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: 2 } as never, token: 'abc' })
  const slot = { startsAt: '2027-05-01T10:00:00.000Z', endsAt: '2027-05-01T12:00:00.000Z', capacity: 5 }
  const hosted = { id: 9, offerId: 1, status, slots: [{ id: 1, ...slot }] }
  fakeHttp.answer = ({ method }) => (method === 'POST' ? 'timeout' : { json: { events: [hosted] } })
  const announced = { offerId: 1, title: '', description: '', visitMode: 'FLEX', slots: [slot] } as const
  expect((await createOpenHouseEvent(announced)).ok).toBe(isMade)
})

test('an open house that is missing after a lost response counts as cancelled', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: 2 } as never, token: 'abc' })
  fakeHttp.answer = ({ method }) => (method === 'PATCH' ? 'timeout' : { status: 404 })
  expect((await cancelOpenHouseEvent({ id: 9 } as never)).ok).toBe(true)
})
