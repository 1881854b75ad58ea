/*
 * Checks which page the data of a notification or a link leads to. The helper `tap` wraps the data
 * in a complete notification, and the other helpers build the expected targets. Many rows carry
 * data that fits more than one page, so together they fix the order in which the parser tries
 * them.
 */
import { parseLinkToPushTarget, parsePushTargetFromResponse } from './pushTarget'

/**
 * The default title and the empty thread identifier don't mark a direct chat, so a test has to set
 * one of them to get there.
 */
const tap = (data: Record<string, unknown>, title = 'Anna', triggerPayload = {}) =>
  parsePushTargetFromResponse({
    actionIdentifier: 'default',
    notification: { identifier: 'n1', title, body: 'Dzień dobry', threadIdentifier: '', data, triggerPayload },
  })

/**
 * The type of the id counts: `toEqual` tells 9 from '9'.
 */
const listing = (id: number | string) => ({ screen: 'OfferDetail', params: { offer: { id }, id, offerId: id } })
const tab = (screen: string, params?: object) => ({ screen: 'MainTabs', params: { screen, ...(params && { params }) } })
const matches = tab('Radar', { radarFocus: 'matches' })

describe('a tapped notification', () => {
  // Also names an offer, yet the deal wins. The text '12' has to come out as a number and the
  // title without its spaces.
  const dealPush = {
    target: 'dealroom',
    targetType: 'DEAL',
    notificationType: 'DEAL_MESSAGE',
    dealId: 7,
    offerId: '12',
    title: ' Willa ',
    deeplink: 'brontavi://dealroom/7',
  }
  const contactPush = { targetType: 'CONTACT', notificationType: 'CONTACT_MESSAGE', threadId: '12', senderId: 5 }

  // The auction with an event id ignores its deal id. Without the event id, its offer 9 beats the
  // link to listing 8, but for an ordinary listing the link's willa-8 beats offer 9. A deal id of
  // '0' counts as missing, which leaves only the tab.
  test.each([
    ['a deal message', dealPush, { screen: 'DealroomChat', params: { dealId: 7, offerId: 12, title: 'Willa' } }],
    ['a reminder', { kind: 'presentation-2h', dealId: 7 }, { screen: 'DealroomChat', params: { dealId: 7 } }],
    ['a link to a deal', { url: 'brontavi://dealroom/7' }, { screen: 'DealroomChat', params: { dealId: 7 } }],
    ['a direct message', contactPush, { screen: 'ContactChat', params: { threadId: 12, peerUserId: 5 } }],
    ['an auction', { type: 'AUCTION_WON', eventId: 4, dealId: 7 }, { screen: 'AuctionEvent', params: { eventId: 4 } }],
    ['an auction without its id', { type: 'AUCTION_ENDED', offerId: 9, link: 'brontavi://o/8' }, listing(9)],
    ['a listing', { targetType: 'OFFER', offerId: 9, deeplink: 'brontavi://o/willa-8' }, listing('willa-8')],
    ['a listing without a link', { targetType: 'OFFER', offerId: 9 }, listing(9)],
    ['a chat without an id', { target: 'chat', dealId: '0' }, tab('Wiadomości')],
    ['work for an administrator', { kind: 'admin_attention', target: 'profil' }, tab('Profil')],
    ['radar matches', { feature: 'radar_match', type: 'radar_match' }, matches],
    ['a link to the favorites', { link: 'https://example.pl/ulubione' }, matches],
    ['something unknown', { type: 'greeting' }, null],
  ])('about %s, with the data %j, opens %j', (_about, data, target) => {
    expect(tap(data)).toEqual(target)
  })

  // Without such a hint, the thread id is taken for the id of a deal.
  test('with only a thread id opens a direct chat if its title or thread identifier says so', () => {
    const chat = { screen: 'ContactChat', params: { threadId: 12 } }
    expect(tap({ threadId: 12 }, 'Brontavi Contact')).toEqual(chat)
    expect(tap({ threadId: 12, threadIdentifier: 'brontavi-contact-thread-12' })).toEqual(chat)
    expect(tap({ threadId: 12 })).toEqual({ screen: 'DealroomChat', params: { dealId: 12 } })
  })

  // Here the data is empty and the body of the trigger is JSON text, which has to be parsed first.
  test('is also read from the trigger payload', () => {
    expect(tap({}, '', { body: '{"dealId":7}' })).toEqual({ screen: 'DealroomChat', params: { dealId: 7 } })
  })
})

// The link to a deal gives null here, although the same link inside a notification opens the
// deal's chat.
test.each([
  ['brontavi://o/123', listing(123)],
  ['https://example.pl/o/willa-8?from=mail', listing('willa-8')],
  ['brontavi://dealroom/7', null],
  ['https://example.pl/', null],
])('an incoming link opens only listings: %s', (link, target) => {
  expect(parseLinkToPushTarget(link)).toEqual(target)
})
