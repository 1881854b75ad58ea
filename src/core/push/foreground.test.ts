/*
 * Sends fake pushes through the installed foreground handler and checks how each would be
 * presented while the app is open. The chat on screen is set through the same setters that the app
 * uses, and the result depends on whether the push belongs to that chat. Direct messages have a
 * second outcome to check, the grouped copy that the handler posts in place of the original.
 */
import { type DeviceNotification, notifications } from '@/platform/notifications'
import { fakeNotifications } from '@/platform/notifications/fake'

import { installForegroundNotificationHandler, setActiveContactThread, setActiveDealroomContext } from '.'

/**
 * Even a hidden push may update the badge.
 */
const hidden = { banner: false, list: false, sound: false, badge: true }
const shown = { banner: true, list: true, sound: true, badge: true }
/**
 * The original keeps its sound but has no banner or list entry, since the copy takes over those.
 */
const replaced = { banner: false, list: false, sound: true, badge: true }

const receive = (data: Record<string, unknown>, rest: Partial<DeviceNotification> = {}) =>
  fakeNotifications.receive({ data, ...rest })

const contactPush = { targetType: 'CONTACT', notificationType: 'CONTACT_MESSAGE', threadId: '9' }
const productTitle = 'Brontavi Contact'

// The open chats are kept in module variables, which outlast a test, so each test starts with none
// open.
beforeEach(() => {
  installForegroundNotificationHandler()
  setActiveDealroomContext({ dealId: null, offerId: null })
  setActiveContactThread(null)
})

// The open chat is deal 7 on listing 12. A deal id in the push decides alone, so deal 8 shows
// despite the same listing. The listing's id counts only without a deal id, and only if the push
// points to the deal room, which a booked visit doesn't.
test.each([
  ['hides a push about that deal', { targetType: 'DEAL', dealId: '7' }, hidden],
  ['hides a push about that deal that names only the listing', { target: 'dealroom', offerId: 12 }, hidden],
  ['shows a push about that deal that also reports a cancelled open house', { dealId: 7, saysMore: true }, shown],
  ['shows the reminder to leave for the viewing', { kind: 'presentation-2h', dealId: 7 }, shown],
  ['shows a push about another deal on the same listing', { targetType: 'DEAL', dealId: 8, offerId: 12 }, shown],
  [
    'shows a push about a visit booked on the same listing',
    { targetType: 'OFFER', offerId: 12, type: 'termin' },
    shown,
  ],
  ['shows a direct message whose thread id equals the deal id', { ...contactPush, threadId: 7 }, replaced],
])('while a deal chat is open, %s', async (_about, data, presentation) => {
  setActiveDealroomContext({ dealId: 7, offerId: '12' })
  expect(await receive(data)).toEqual(presentation)
  setActiveDealroomContext({ dealId: null, offerId: null })
  // Once the chat is closed, the hidden pushes must show and the others must stay as they were.
  // This proves that the open chat was the reason for hiding them.
  expect(await receive(data)).toEqual(presentation === hidden ? shown : presentation)
})

test("lists the radar's summary without banner or sound", async () => {
  const quiet = { banner: false, list: true, sound: false, badge: false }
  expect(await receive({ feature: 'radar_live_activity' })).toEqual(quiet)
})

// Thread 9 is open. Ids are compared as numbers, so the text '9' matches, while a deal with id 9
// is no direct message and shows.
test.each([
  ['hides its messages', contactPush, hidden],
  ['shows a message of another chat', { ...contactPush, threadId: 10 }, replaced],
  ['shows a push about a deal whose id equals the thread id', { targetType: 'DEAL', dealId: 9 }, shown],
])('while a direct chat is open, %s', async (_about, data, presentation) => {
  setActiveContactThread('9')
  expect(await receive(data)).toEqual(presentation)
})

// The first row groups by peer although it has a thread id, too. The second has no sender's name,
// so the title is the translated default. The last has neither id, and keeps its title and whole
// body, because the name is cut off only under the product's own title.
test.each([
  [{ ...contactPush, peerName: ' Anna ', peerUserId: 5 }, productTitle, 'Anna', 'brontavi-contact-peer-5'],
  [contactPush, productTitle, 'Wiadomość', 'brontavi-contact-thread-9'],
  [{ target: 'contact' }, 'Nowa wiadomość', 'Nowa wiadomość', 'brontavi-contact'],
])(
  'replaces the direct message %j with a copy that is grouped by chat',
  async (data, title, shownTitle, threadIdentifier) => {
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
  },
)

test('shows a grouped copy without copying it again, even if the system drops its thread', async () => {
  await receive(contactPush, { title: productTitle })
  const [copy] = fakeNotifications.posted
  // The thread is missing from this notification, so only the prefix of its identifier marks it as
  // a copy. Without that check, each copy would be copied again.
  expect(await receive(copy?.content.data ?? {}, { identifier: copy?.identifier })).toEqual(shown)
  // A push that arrives with a thread of its own counts as grouped already.
  expect(await receive(contactPush, { threadIdentifier: 'their-own-group' })).toEqual(shown)
  expect(fakeNotifications.posted).toHaveLength(1)
})

test("shows the original direct message if its copy can't be posted", async () => {
  // The failure must not lose the message, so the original shows in full.
  jest.spyOn(notifications, 'post').mockRejectedValueOnce(new Error('No room'))
  expect(await receive(contactPush)).toEqual(shown)
})
