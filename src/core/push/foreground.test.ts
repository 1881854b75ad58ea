import { type DeviceNotification, notifications } from '@/platform/notifications'
import { fakeNotifications } from '@/platform/notifications/fake'

import { installForegroundNotificationHandler, setActiveContactThread, setActiveDealroomContext } from '.'

const hidden = { banner: false, list: false, sound: false, badge: true }
const shown = { banner: true, list: true, sound: true, badge: true }
const replaced = { banner: false, list: false, sound: true, badge: true }

const receive = (data: Record<string, unknown>, rest: Partial<DeviceNotification> = {}) =>
  fakeNotifications.receive({ data, ...rest })

const contactPush = { targetType: 'CONTACT', notificationType: 'CONTACT_MESSAGE', threadId: '9' }
const productTitle = 'Brontavi Contact'

beforeEach(() => {
  installForegroundNotificationHandler()
  setActiveDealroomContext({ dealId: null, offerId: null })
  setActiveContactThread(null)
})

test.each([
  ['a push of that deal', { targetType: 'DEAL', dealId: '7' }, hidden],
  ['a push of the deal that names only the listing', { target: 'dealroom', offerId: 12 }, hidden],
  ['the reminder to leave for the presentation', { kind: 'presentation-2h', dealId: 7 }, shown],
  ['another deal on the same listing', { targetType: 'DEAL', dealId: 8, offerId: 12 }, shown],
  ['a visit booked on the same listing', { targetType: 'OFFER', offerId: 12, type: 'termin' }, shown],
  ['a direct message whose thread has the number of the deal', { ...contactPush, threadId: 7 }, replaced],
])('with a deal chat open: %s', async (_about, data, presentation) => {
  setActiveDealroomContext({ dealId: 7, offerId: '12' })
  expect(await receive(data)).toEqual(presentation)
  setActiveDealroomContext({ dealId: null, offerId: null })
  expect(await receive(data)).toEqual(presentation === hidden ? shown : presentation)
})

test('the sticky summary of the radar stays in the tray', async () => {
  const quiet = { banner: false, list: true, sound: false, badge: false }
  expect(await receive({ feature: 'radar_live_activity' })).toEqual(quiet)
})

test.each([
  ['a message of that chat', contactPush, hidden],
  ['a message of another chat', { ...contactPush, threadId: 10 }, replaced],
  ['a deal with the number of the thread', { targetType: 'DEAL', dealId: 9 }, shown],
])('with a direct chat open: %s', async (_about, data, presentation) => {
  setActiveContactThread('9')
  expect(await receive(data)).toEqual(presentation)
})

test.each([
  [{ ...contactPush, peerName: ' Anna ', peerUserId: 5 }, productTitle, 'Anna', 'brontavi-contact-peer-5'],
  [contactPush, productTitle, 'Wiadomość', 'brontavi-contact-thread-9'],
  [{ target: 'contact' }, 'Nowa wiadomość', 'Nowa wiadomość', 'brontavi-contact'],
])('a direct message %j is posted anew, grouped by its chat', async (data, title, shownTitle, threadIdentifier) => {
  expect(await receive(data, { title, body: 'Anna: Dzień dobry: Willa' })).toEqual(replaced)
  expect(fakeNotifications.posted.map(({ content }) => content)).toEqual([
    {
      title: shownTitle,
      subtitle: productTitle,
      body: title === productTitle ? 'Dzień dobry: Willa' : 'Anna: Dzień dobry: Willa',
      threadIdentifier,
      data: { ...data, threadIdentifier },
      channelId: 'contact-messages',
    },
  ])
})

test('the copy is shown as it is, also where the system gives no thread back', async () => {
  await receive(contactPush, { title: productTitle })
  const [copy] = fakeNotifications.posted
  expect(await receive(copy?.content.data ?? {}, { identifier: copy?.identifier })).toEqual(shown)
  expect(await receive(contactPush, { threadIdentifier: 'their-own-group' })).toEqual(shown)
  expect(fakeNotifications.posted).toHaveLength(1)
})

test('when the copy can not be posted, the message itself is shown', async () => {
  jest.spyOn(notifications, 'post').mockRejectedValueOnce(new Error('No room'))
  expect(await receive(contactPush)).toEqual(shown)
})
