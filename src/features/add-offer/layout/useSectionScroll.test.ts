import { renderHook } from '@testing-library/react-native'
import { type ScrollView } from 'react-native'

import { wait } from '@/testing/renderScreen'

import { useSectionScroll } from './useSectionScroll'

test('scrolls to the next section once, after the wheel has come to rest', async () => {
  jest.useFakeTimers()
  const { page, place, goOnTo, stay } = renderHook(() => useSectionScroll<'details'>()).result.current
  const scrollTo = jest.fn()
  page.current = { scrollTo } as unknown as ScrollView
  place('details')({ nativeEvent: { layout: { y: 300 } } } as never)

  goOnTo('details')
  await wait(500)
  stay()
  await wait(2000)
  goOnTo('details')
  await wait(500)
  goOnTo('details')
  await wait(500)
  expect(scrollTo).not.toHaveBeenCalled()
  await wait(500)
  goOnTo('details')
  await wait(2000)
  expect(scrollTo.mock.calls).toEqual([[{ y: 276 }]])
})
