import { screen } from '@testing-library/react-native'

import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { SmsVerificationScreen } from './SmsVerificationScreen'

const SEND = '/api/mobile/v1/auth/sms/send'
const VERIFY = '/api/mobile/v1/auth/sms/verify'

const navigation = { goBack: jest.fn(), navigate: jest.fn() }
let replies: Replies

const open = async (params?: { fromRegister: boolean }) => {
  const props = { navigation, route: { params } } as unknown as RootScreenProps<'SmsVerification'>
  const page = renderScreen(<SmsVerificationScreen {...props} />)
  await wait(0)
  return page
}

const signIn = (phone: string) =>
  useAuthStore.setState({ token: 'token-1', user: normalizeUser({ id: 7, name: 'Anna Nowak', phone }) })

beforeEach(() => {
  jest.useFakeTimers({ now: 1_800_000_000_000 })
  jest.clearAllMocks()
  signIn('+48500600700')
  replies = { [SEND]: { json: {} }, [VERIFY]: { json: { success: true } } }
  fakeResponses(replies)
})

test('sends at most two codes per phone number, even if the screen is reopened', async () => {
  const first = await open()
  expect(requestBodies(SEND)).toEqual([{ userId: 7 }])
  expect(screen.getByText('Wyślij ponownie za 5:00')).toBeOnTheScreen()
  await wait(1000)
  expect(screen.getByText('Wyślij ponownie za 4:59')).toBeOnTheScreen()
  first.unmount()

  jest.setSystemTime(Date.now() + 119_000)
  const second = await open()
  expect(screen.getByText('Wyślij ponownie za 3:00')).toBeOnTheScreen()
  await wait(180_000)
  expect(requestBodies(SEND)).toHaveLength(1)
  await press('Wyślij nowy kod')
  expect(screen.getByText('Wyślij ponownie za 60:00')).toBeOnTheScreen()
  await wait(3_600_000)
  expect(screen.getByText(/Wykorzystano limit kodów SMS/)).toBeOnTheScreen()
  second.unmount()

  signIn('+48501600700')
  await open()
  expect(requestBodies(SEND)).toHaveLength(3)
  expect(screen.getByText('Wyślij ponownie za 5:00')).toBeOnTheScreen()
})

test("a code that couldn't be sent doesn't count towards the limit", async () => {
  replies[SEND] = { status: 503, json: { message: 'Wysyłka SMS jest chwilowo wyłączona.' } }
  await open()
  expect(screen.getByText('Wysyłka SMS jest chwilowo wyłączona.')).toBeOnTheScreen()
  expect(fakeStorage.values).toEqual({})
  replies[SEND] = { json: {} }
  await press('Wyślij nowy kod')
  expect(fakeStorage.values).toMatchObject({ '@sms_count_7': '1', '@sms_time_7': '1800000000' })
})

test('verifies a complete code at once, retries it on a press, and marks the phone as verified', async () => {
  await open()
  replies[VERIFY] = { status: 400, json: { message: 'Nieprawidłowy kod.' } }
  type('Cyfra kodu 1', '1234')
  await wait(0)
  expect(screen.getByText('Nieprawidłowy kod.')).toBeOnTheScreen()
  expect(screen.getByLabelText('Cyfra kodu 1')).toHaveProp('value', '')

  replies[VERIFY] = { status: 502, text: '<html>' }
  type('Cyfra kodu 1', '5678')
  await wait(5000)
  expect(screen.getByText('Brak połączenia z serwerem')).toBeOnTheScreen()
  expect(requestBodies(VERIFY)).toHaveLength(2)

  replies[VERIFY] = { json: { success: true } }
  await press('Zweryfikuj')
  expect(requestBodies(VERIFY).at(-1)).toEqual({ userId: 7, code: '5678' })
  expect(useAuthStore.getState().user).toMatchObject({ isVerified: true, isVerifiedPhone: true })
  expect(fakeStorage.values['@brontavi_phone_verified_7']).toBe('1')
  expect(fakeStorage.values['@sms_phone_7']).not.toContain('500600700')
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
})

test('marks the phone as verified but closes no other page if the user has left the screen meanwhile', async () => {
  let answer = (_reply: Reply) => {}
  replies[VERIFY] = new Promise(resolve => (answer = resolve))
  const page = await open({ fromRegister: true })
  type('Cyfra kodu 1', '1234')
  await press('Zweryfikuj później')
  expect(navigation.navigate).toHaveBeenCalledWith('MainTabs', { screen: 'Profil' })
  page.unmount()
  answer({ json: { success: true } })
  await wait(0)
  expect(navigation.navigate).toHaveBeenCalledTimes(1)
  expect(useAuthStore.getState().user?.isVerifiedPhone).toBe(true)
})
