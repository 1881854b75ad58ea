import { act, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeHttp } from '@/platform/http/fake'
import { fakeResponses, press, renderScreen, type Replies, wait } from '@/testing/renderScreen'

import { AdminCoreCommandCenterModal } from './CommandCentre'

jest.useFakeTimers()

const PATH = '/api/mobile/v1/admin/core'
const up = { json: { metrics: { host: 'serwer', cpu: { percent: 20 } } } }
const down = { status: 503 }

let replies: Replies
beforeEach(() => {
  replies = { [`${PATH}/logs`]: { json: { logs: 'GET /' } } }
  fakeResponses(replies)
  act(() => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) }))
})

const open = async (metrics: Replies[string]) => {
  replies[`${PATH}/metrics`] = metrics
  renderScreen(<AdminCoreCommandCenterModal visible onClose={() => {}} />)
  await wait(100)
}

const lamp = () =>
  ['OFFLINE', 'ONLINE'].find(name => screen.queryByRole('button', { name, selected: true })) ?? 'ŁADOWANIE'

test('tries all metrics endpoints until one responds, but stops if access is denied', async () => {
  await open({ status: 403 })
  expect(screen.getByText('Brak uprawnień ADMIN do Brontavi™ CORE.')).toBeOnTheScreen()
  expect(fakeHttp.requests.filter(({ url }) => /health|api.admin/.test(url))).toEqual([])
  Object.assign(replies, { [`${PATH}/metrics`]: down, '/api/admin/core/health': up })
  await wait(3000)
  expect(lamp()).toBe('ONLINE')
  expect(screen.getByText('serwer')).toBeOnTheScreen()
})

test('shows no error after CORE was stopped, and waits for the server after a start', async () => {
  await open(up)
  replies[`${PATH}/start`] = { status: 403, json: { message: 'Sterowanie jest wyłączone.' } }
  await press('ONLINE')
  expect(screen.getByText('Sterowanie jest wyłączone.')).toBeOnTheScreen()
  await press('OK')

  Object.assign(replies, { [`${PATH}/stop`]: { json: {} }, [`${PATH}/start`]: { json: {} } })
  await press('OFFLINE')
  replies[`${PATH}/metrics`] = down
  await press('Wyłącz')
  await wait(4000)
  expect(lamp()).toBe('OFFLINE')
  expect(screen.queryByRole('alert')).toBeNull()

  await press('ONLINE')
  await wait(2000)
  expect(lamp()).toBe('ŁADOWANIE')
  replies[`${PATH}/metrics`] = up
  await wait(2000)
  expect(lamp()).toBe('ONLINE')

  replies[`${PATH}/metrics`] = down
  await press('ONLINE')
  await wait(60_000)
  expect(screen.getByRole('alert')).toHaveTextContent(/^CORE nie wrócił online/)
})
