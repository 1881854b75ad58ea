import { useAuthStore } from '@/core/session'

import { useOpenHouseLiveStore } from './openHouseLive'

test('the seats that one user has taken are not shown to the next', () => {
  useAuthStore.setState({ user: { id: 3 } as never })
  useOpenHouseLiveStore.getState().addReservedEventId(5)
  useAuthStore.setState({ user: { id: 4 } as never })
  expect(useOpenHouseLiveStore.getState().reservedEventIds).toEqual([])
})
