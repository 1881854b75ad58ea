/*
 * Runs the browser notifications against a fake `Notification` class and fake timers. Before each
 * test the module is loaded afresh; the test then posts or schedules content, and reads the popups
 * collected in `shown` or fires their handlers by hand.
 */
import { type notifications as Notifications } from './index.web'

const shown: FakeNotification[] = []

class FakeNotification {
  static permission = 'granted'
  onclick?: () => void
  onclose?: () => void
  /**
   * The module forgets a popup in `onclose`, so closing has to call it, as a browser does.
   */
  close = jest.fn(() => this.onclose?.())

  constructor(
    readonly title: string,
    readonly options: NotificationOptions,
  ) {
    shown.push(this)
  }
}

let notifications: typeof Notifications

beforeEach(() => {
  jest.useFakeTimers()
  shown.length = 0
  Object.assign(globalThis, {
    Notification: FakeNotification,
    document: { visibilityState: 'visible' },
    focus: jest.fn(),
  })
  // The module looks for `Notification` while loading, so the globals must be set first. Loading
  // it anew also empties its maps, listeners and last tap.
  jest.isolateModules(() => {
    notifications = jest.requireActual<{ notifications: typeof Notifications }>('./index.web').notifications
  })
})

const content = { title: 'Prezentacja', body: 'Za dwie godziny', data: { dealId: 7 } }

test('lists a scheduled notification until it is shown or cancelled, even months ahead', async () => {
  const soon = await notifications.schedule(content, 60)
  // 60 days are 5,184,000,000 ms, more than the 2,147,483,647 ms that one timer can hold, so this
  // wait passes through three timers in a row.
  const inTwoMonths = await notifications.schedule({ ...content, data: { dealId: 8 } }, 60 * 86_400)
  await jest.advanceTimersByTimeAsync(59_000)
  expect(await notifications.listScheduled()).toEqual([
    { identifier: soon, data: { dealId: 7 } },
    { identifier: inTwoMonths, data: { dealId: 8 } },
  ])

  await jest.advanceTimersByTimeAsync(1000)
  expect(shown.map(({ title, options }) => [title, options.tag])).toEqual([['Prezentacja', soon]])

  // The second notification now waits on its third timer. Cancelling must clear that one, or the
  // popup would appear within the next two days.
  await jest.advanceTimersByTimeAsync(59 * 86_400_000)
  expect(shown).toHaveLength(1)
  await notifications.cancelScheduled(inTwoMonths)
  await jest.advanceTimersByTimeAsync(2 * 86_400_000)
  expect(shown).toHaveLength(1)
  expect(await notifications.listScheduled()).toEqual([])
})

test('lets the foreground handler decide how notifications show while the page is visible', async () => {
  const received = jest.fn()
  notifications.onReceived(received)
  notifications.setForegroundHandler(async ({ data }) => {
    const isOther = data.dealId !== 7
    return { banner: isOther, list: isOther, sound: false, badge: true }
  })
  await notifications.post(content)
  await notifications.post({ ...content, data: { dealId: 8 } })
  // Deal 7 gets no banner and so no popup; deal 8 gets a silent one because `sound` is false.
  // Listeners hear of both.
  expect(shown.map(({ options }) => options.silent)).toEqual([true])
  expect(received).toHaveBeenCalledTimes(2)
})

test('passes a tap to listeners and to getLastTap, and closes dismissed notifications', async () => {
  const tapped = jest.fn()
  notifications.onTapped(tapped)
  expect(await notifications.getLastTap()).toBeNull()
  await notifications.post(content, 'one')
  await notifications.post(content, 'two')
  shown[0]?.onclick?.()
  expect(tapped.mock.calls[0]).toMatchObject([{ notification: { identifier: 'one', data: { dealId: 7 } } }])
  expect(await notifications.getLastTap()).toBe(tapped.mock.calls[0]?.[0])

  await notifications.dismiss('two')
  expect(shown[1]?.close).toHaveBeenCalled()
})

test('shows silent notifications only while the page is hidden', async () => {
  await notifications.post({ ...content, isSilent: true })
  Object.assign(document, { visibilityState: 'hidden' })
  await notifications.post({ ...content, isSilent: true })
  expect(shown.map(({ options }) => options.silent)).toEqual([true])
})
