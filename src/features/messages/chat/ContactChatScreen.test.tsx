/*
 * Runs the direct chat inside a real navigator, with the dock beside it and with fake HTTP, timers
 * and back button. Before each test the app is rendered anew with a signed-in buyer on the main
 * page. The tests steer the server through chat, the answer to message polls, and sent, the answer
 * to posts, and then move the clock so that requests, polls and transitions can finish.
 */
import { NavigationContainer, StackActions } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, screen } from '@testing-library/react-native'

import { navigate, navigationRef, reuseOpenPages, type RootStackParamList } from '@/core/navigation'
import { getActiveContactThreadId } from '@/core/push'
import { useAuthStore } from '@/core/session'
import { fakeBackAction } from '@/platform/backAction/fake'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { BUYER, makeSampleMessage, makeSampleThread, SELLER } from '@/testing/fixtures'
import { press, renderScreen, requestBodies, type, wait } from '@/testing/renderScreen'

import { FloatingChatsDock } from '../dock/FloatingChatsDock'
import { ContactChatScreen } from './ContactChatScreen'
import { ProfileWriteMessageButton } from './ProfileWriteMessageButton'

const Stack = createNativeStackNavigator<RootStackParamList>()

const threads = [makeSampleThread(), makeSampleThread({ id: 13, peerUserId: 5, peerUserName: 'Ewa Kalina' })]

let chat: Reply
/**
 * Only chat gets a value before each test, so a test that sends or opens a thread has to set this
 * first. A promise keeps the request pending until the test resolves it.
 */
let sent: Reply | Promise<Reply>

beforeEach(async () => {
  jest.useFakeTimers()
  // Removes what the previous test's user has left.
  useAuthStore.setState({ user: null })
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  chat = { json: { messages: [makeSampleMessage(1, SELLER, 'Dzień dobry')], isTyping: false } }
  // Both variables are read at each request, so a test can change the server's answer midway.
  // Typing notices get an answer of their own, or they would use up the one meant for the message.
  fakeHttp.answer = ({ method, url }) => {
    if (method === 'POST') return url.endsWith('/typing') ? { json: {} } : sent
    return url.includes('/messages') ? chat : { json: { threads } }
  }
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <Stack.Navigator UNSTABLE_router={reuseOpenPages}>
        <Stack.Screen name="MainTabs">{() => <ProfileWriteMessageButton peerUserId={5} />}</Stack.Screen>
        <Stack.Screen name="ContactChat" component={ContactChatScreen} />
      </Stack.Navigator>
      <FloatingChatsDock />
    </NavigationContainer>,
  )
  await wait(500)
})

/**
 * Half a second of fake time lets the page and its first requests settle before the test goes on.
 */
const open = (threadId: number, peerName?: string) =>
  act(async () => {
    navigate('ContactChat', { threadId, peerName })
    await jest.advanceTimersByTimeAsync(500)
  })

const draft = () => screen.getByLabelText('Napisz wiadomość…').props.value
const dock = () => screen.queryByRole('button', { name: 'Aktywne czaty' })

test('returns a message that failed to send to the draft of its thread, in front of newer text', async () => {
  let answer = (_reply: Reply) => {}
  // The request stays open, so the test can type more and change the thread before it fails.
  sent = new Promise(resolve => (answer = resolve))
  await open(12, 'Jan')
  type('Napisz wiadomość…', ' Czy jest winda? ')
  await press('Wyślij')
  // The message appears while it is still being sent, without the spaces around it.
  expect(screen.getByText('Czy jest winda?')).toBeOnTheScreen()
  type('Napisz wiadomość…', 'Halo')

  await open(13, 'Ewa')
  expect(draft()).toBe('')
  // The failure arrives while thread 13 is open. Its draft has to stay empty, since the text
  // belongs to thread 12.
  answer({ status: 500, json: {} })
  await wait(10)
  expect([draft(), screen.queryByText('Czy jest winda?')]).toEqual(['', null])
  await open(12)
  // The failed text comes first, then a line break, then what was typed meanwhile.
  expect(draft()).toBe('Czy jest winda?\nHalo')
})

test('removes a message from the draft if it turns out to have been sent', async () => {
  // No answer arrives, so the app can't tell whether the server has the message. The text returns
  // to the draft until a poll shows otherwise.
  sent = 'offline'
  await open(12)
  type('Napisz wiadomość…', 'Czy jest winda?')
  await press('Wyślij')
  await wait(10_000)
  expect(draft()).toBe('Czy jest winda?')
  type('Napisz wiadomość…', 'Dzień dobry\nCzy jest winda?\nHalo')
  // The poll now holds the buyer's own message with the same text, which proves that it was sent.
  chat = { json: { messages: [makeSampleMessage(2, BUYER, 'Czy jest winda?')], isTyping: false } }
  await wait(3000)
  // Just the line of the sent message goes; the lines that the user put before and after it stay.
  expect(draft()).toBe('Dzień dobry\nHalo')
})

test('starts a new thread if the open one was deleted on another device', async () => {
  // Taken out before the replacement: calling fakeHttp.answer from inside the new function would
  // call that function again without end.
  const { answer } = fakeHttp
  fakeHttp.answer = request => {
    if (request.method === 'POST' && request.url.endsWith('/12/messages')) return { status: 404, json: {} }
    if (request.method === 'POST' && request.url.endsWith('/threads')) return { json: { thread: threads[1] } }
    return answer(request)
  }
  sent = { json: {} }
  // The helper open passes no peerUserId, and a new thread needs to know whom it is for.
  act(() => navigate('ContactChat', { threadId: 12, peerUserId: 5 }))
  await wait(500)
  type('Napisz wiadomość…', 'Halo')
  await press('Wyślij')
  await wait(500)
  // The same page now shows thread 13 with the name from the server, and the message went there
  // without a second press.
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ threadId: 13, peerName: 'Ewa Kalina' })
  expect(requestBodies('/api/mobile/v1/contact/threads/13/messages')).toContainEqual({ content: 'Halo' })
  expect(draft()).toBe('')
})

test('a chat that a notification opens above another one is the active thread until it is closed', async () => {
  await open(12)
  // Neither a name nor a user id was given, so the title falls back to a question mark.
  expect(screen.getByRole('heading', { name: 'Użytkownik #?' })).toBeOnTheScreen()
  // Pushed, because navigate may reuse the open page. The id is text here, yet the active thread
  // below has to be the number 13.
  await act(async () => navigationRef.dispatch(StackActions.push('ContactChat', { threadId: '13' })))
  await wait(500)
  expect([getActiveContactThreadId(), dock()]).toEqual([13, null])

  act(() => expect(fakeBackAction.press()).toBe(true))
  await wait(500)
  // One press closes both chats: toMatchObject also compares the length of an array, so no page
  // may be left above the tabs.
  expect(navigationRef.getRootState()?.routes).toMatchObject([
    { name: 'MainTabs', params: { screen: 'Wiadomości', params: { messagesSegment: 'contact' } } },
  ])
  expect(getActiveContactThreadId()).toBeNull()
  await press('Aktywne czaty')
  // Both threads remain in the dock, because each page has added its own on opening.
  expect(screen.getAllByRole('button', { name: /^Schowaj czat/ })).toHaveLength(2)
})

test('shows an error instead of an empty chat if loading fails, until a later poll succeeds', async () => {
  chat = { status: 503, json: { error: 'Przerwa techniczna.' } }
  await open(12)
  expect(screen.getByText('Przerwa techniczna.')).toBeOnTheScreen()
  chat = { json: { messages: [] } }
  await wait(2500)
  // The input is found only if the chat has replaced the error, as getByLabelText throws when
  // nothing matches.
  expect(draft()).toBe('')
})

test('the message button opens the chat or shows an error, unless the user has opened another page', async () => {
  const openedThread = () => (navigationRef.getCurrentRoute()?.params as { threadId?: number } | undefined)?.threadId
  const write = () => press('Napisz wiadomość do Użytkownik #?')
  sent = { status: 404, json: { error: 'Nie znaleziono.' } }
  await write()
  await wait(10)
  // A 404 on opening a thread shows the hint about updating the server.
  expect(screen.getByText(/wymagają aktualizacji serwera/)).toBeOnTheScreen()
  await press('OK')

  let answer = (_reply: Reply) => {}
  sent = new Promise(resolve => (answer = resolve))
  await write()
  // The user opens thread 12 while the button's request is pending, so the late answer with thread
  // 13 must not take him away.
  await open(12)
  answer({ json: { thread: threads[1] } })
  await wait(500)
  expect(openedThread()).toBe(12)

  // Returns to the main page, where the button is, to show that the same answer does open thread
  // 13 if the user stays.
  act(() => void fakeBackAction.press())
  await wait(500)
  sent = { json: { thread: threads[1] } }
  await write()
  await wait(500)
  expect(openedThread()).toBe(13)
})
