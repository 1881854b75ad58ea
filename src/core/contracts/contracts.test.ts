/*
 * Pins how loosely shaped input becomes strict values or is turned down: pushes, deep links, deal
 * events, reviews carried in chat messages, signs of a closed sale and radar preferences. Unusable
 * links, events and reviews must give null, not an exception. Fixtures are spread into changed
 * copies and not altered, so the tests don't depend on their order.
 */
import { catalogues } from '@/i18n'

import {
  buildCanonicalRadarPreferencesDto,
  buildSharedDealReviewPayload,
  canFinalizeTransition,
  DEAL_REVIEW_PREFIX,
  extractIdFromDeeplink,
  extractPushDealAndOfferIds,
  isDealSaleFinalizedMessage,
  isDealTransactionFinalized,
  mergePushPayload,
  parseSharedDealReviewMessage,
  type RadarPreferencesFilters,
  validateSharedDealEventPayload,
} from '.'

test('the layers of a push are laid over each other, however they are wrapped', () => {
  const merge = (baseData: unknown, triggerPayload?: unknown) => mergePushPayload({ baseData, triggerPayload })
  // Depth outweighs source: the 7 nested in the base beats the trigger's top-level 3, while the
  // title, which only the trigger has, survives.
  expect(merge({ payload: '{"dealId":7}' }, { dealId: 3, title: 'Anna' })).toMatchObject({ dealId: 7, title: 'Anna' })
  // With both sources nested, the trigger's 4 wins over the base's 2 and 1.
  expect(merge({ dealId: 1, data: { dealId: 2 } }, { data: '{"dealId":4}' }).dealId).toBe(4)
  // An array is valid JSON but no record, so its indexes must not turn up as keys.
  expect(merge('[1, 2]', '{"dealId":3}')).toEqual({ dealId: 3 })
  expect(merge('no json', null)).toEqual({})
})

// Ids stay strings, because a listing may be named by a slug. An empty `dealId=` falls through to
// `threadId`, and a link of the other kind gives null instead of a wrong id.
test.each([
  ['offer', 'brontavi://o/123', '123'],
  ['offer', ' https://example.pl/o/willa-7?from=mail ', 'willa-7'],
  ['offer', '/oferta/55', '55'],
  ['offer', '/oferta/dom-nad-morzem', 'dom-nad-morzem'],
  ['offer', 'search?offerId=9', '9'],
  ['offer', 'brontavi://dealroom/42', null],
  ['deal', 'brontavi://dealroom/42', '42'],
  ['deal', 'https://example.pl/chat/abc', 'abc'],
  ['deal', '/messages?dealId=&threadId=8', '8'],
  ['deal', 'brontavi://o/123', null],
  ['deal', 'http://', null],
  ['deal', '  ', null],
] as const)('the %s of the link "%s" is %s', (kind, link, id) => {
  expect(extractIdFromDeeplink(link, kind)).toBe(id)
})

// Here ids are positive numbers. `targetType` decides which side gets the 12, a "USER" target
// gives neither, and chat 5 doesn't stand in for a deal id of 0.
test.each([
  [{ dealId: '7', offer: { id: 12 } }, 7, 12],
  [{ dealId: 0, chatId: 5 }, null, null],
  [{ targetType: 'deal', targetId: '12' }, 12, null],
  [{ targetType: 'FAVORITE_OFFER', targetId: '12' }, null, 12],
  [{ targetType: 'USER', targetId: '12' }, null, null],
  [{ link: 'brontavi://dealroom/42', offerId: 'x' }, 42, null],
])('the push %j names the deal %s and the listing %s', (payload, dealId, offerId) => {
  expect(extractPushDealAndOfferIds(payload)).toEqual({ dealId, offerId })
})

describe('deal events', () => {
  // Untidy on purpose: the space, the lower case and the amount as text must all be normalised.
  const bid = { entity: ' bid', action: 'proposed', status: 'pending', amount: '480000' }
  // Clears the amount inherited from `bid`, so that a visit has to pass on its date alone.
  const visit = { ...bid, entity: 'APPOINTMENT', amount: undefined, proposedDate: '2030-05-01T10:00:00Z' }

  test('are normalised and keep their other fields', () => {
    // An unusable optional id, such as -1, becomes null without sinking the whole event.
    expect(validateSharedDealEventPayload({ ...bid, bidId: '3', appointmentId: -1, legacy: true })).toEqual({
      entity: 'BID',
      action: 'PROPOSED',
      status: 'PENDING',
      amount: 480000,
      proposedDate: null,
      bidId: 3,
      appointmentId: null,
      note: null,
      legacy: true,
    })
    expect(validateSharedDealEventPayload({ ...visit, note: 'Przy bramie' })).toMatchObject({
      proposedDate: '2030-05-01T10:00:00Z',
      note: 'Przy bramie',
    })
  })

  // Each row spoils one field of a valid event, so the null can only be due to that field. A bid
  // needs a positive amount, a visit a readable date.
  test.each([
    { ...bid, status: undefined },
    { ...bid, action: 'ACCEPT' },
    { ...bid, amount: 0 },
    { ...bid, amount: 'dużo' },
    { ...visit, proposedDate: 'jutro' },
    { ...visit, proposedDate: null },
  ])('are refused when they make no sense: %j', event => {
    expect(validateSharedDealEventPayload(event)).toBeNull()
  })
})

describe('deal reviews', () => {
  const review = { dealId: '7', targetId: 3, rating: 4.5, review: ' Polecam ', senderId: 0, isAdmin: true }

  test('survive their way through the chat', () => {
    const sent = buildSharedDealReviewPayload(review)
    // 4.5 is rounded to 5, and `senderId` and `isAdmin` must not get into the message.
    expect(sent).toEqual({ dealId: 7, targetId: 3, rating: 5, review: 'Polecam' })
    expect(parseSharedDealReviewMessage(` ${DEAL_REVIEW_PREFIX}${JSON.stringify(sent)}`)).toEqual(sent)
    // Unlike `toEqual`, this also notices a key that holds undefined.
    expect(buildSharedDealReviewPayload({ ...review, review: '  ' })).not.toHaveProperty('review')
  })

  // 0.5 would round to a valid 1, so the range has to be checked before rounding.
  test.each([{ rating: 0.5 }, { rating: 5.5 }, { rating: null }, { dealId: 0 }, { review: 'x'.repeat(1001) }])(
    'are refused with %j',
    change => {
      expect(buildSharedDealReviewPayload({ ...review, ...change })).toBeNull()
    },
  )

  // The last message is valid JSON but lacks the ids of the deal and the target.
  test.each(['Polecam', `${DEAL_REVIEW_PREFIX}no json`, `${DEAL_REVIEW_PREFIX}{"rating":5}`])(
    'are not read from the message "%s"',
    message => {
      expect(parseSharedDealReviewMessage(message)).toBeNull()
    },
  )
})

describe('a closed sale', () => {
  // Accepting the price isn't enough: the second row closes the sale only because it also
  // withdraws the listing. Double spaces and line breaks count as one space.
  test.each([
    ['ZAMYKAM SPRZEDAŻ', true],
    ['Ostatecznie akceptuję cenę, oferta wycofana  z rynku', true],
    ['Transakcja\nsfinalizowana', true],
    ['ostatecznie akceptuję cenę', false],
    ['', false],
  ])('is told by the message "%s": %s', (text, isClosing) => {
    expect(isDealSaleFinalizedMessage(text)).toBe(isClosing)
  })

  // Ties the translations to the detector: rewording a closing note in one language could
  // otherwise stop the app from recognising its own message.
  test.each(['pl', 'en', 'ru'] as const)('is told by the closing note that the app writes in "%s"', locale => {
    const { acceptChatNote } = catalogues[locale].dealroom.finalConfirm
    expect(isDealSaleFinalizedMessage(acceptChatNote.replace('{{amount}}', '480 000 PLN'))).toBe(true)
  })

  test('is told by the state of the deal or by a message', () => {
    const messages = [{ content: 'Dzień dobry' }, { text: 'Zamykam sprzedaż' }]
    expect(isDealTransactionFinalized({ dealStatus: ' sold ' })).toBe(true)
    expect(isDealTransactionFinalized({ dealStatus: 'AGREED', messages })).toBe(true)
    // The slice keeps only the greeting, which shows that the second message decided the case
    // above.
    expect(isDealTransactionFinalized({ dealStatus: 'AGREED', messages: messages.slice(0, 1) })).toBe(false)
  })

  test('needs an agreed price', () => {
    expect(canFinalizeTransition({ dealStatus: 'agreed', acceptedBidId: '5' })).toBe(true)
    expect(canFinalizeTransition({ dealStatus: 'agreed', acceptedBidId: 0 })).toBe(false)
    expect(canFinalizeTransition({ dealStatus: 'ACTIVE', acceptedBidId: 5 })).toBe(false)
  })
})

describe('radar preferences', () => {
  const filters: RadarPreferencesFilters = {
    calibrationMode: 'map',
    transactionType: 'SELL',
    propertyType: 'ALL',
    city: 'Gdańsk',
    minArea: 0,
    requireGarden: true,
    matchThreshold: 70,
  }
  const build = (changes: Partial<RadarPreferencesFilters>, mapContext?: object | null) =>
    buildCanonicalRadarPreferencesDto({ userId: 3, filters: { ...filters, ...changes }, mapContext })

  test('take their canonical form', () => {
    // A `minArea` of 0 is a real limit and stays 0, whereas the missing `maxPrice` becomes null.
    // "ALL" also becomes null, and lower-case "map" still counts as map calibration.
    expect(build({}, { lat: '54.35', lng: null, radius: 2.5 })).toEqual({
      userId: 3,
      transactionType: 'SELL',
      propertyType: null,
      city: 'Gdańsk',
      selectedDistricts: [],
      maxPrice: null,
      minArea: 0,
      minYear: null,
      requireBalcony: false,
      requireGarden: true,
      requireElevator: false,
      requireParking: false,
      requireFurnished: false,
      requireTwoLevel: false,
      pushNotifications: true,
      minMatchThreshold: 70,
      lat: 54.35,
      lng: null,
      radius: 2.5,
    })
  })

  test('hold a circle only when the radar was calibrated on the map', () => {
    const nowhere = { lat: null, lng: null, radius: null }
    // The circle is complete here, so only the calibration mode can be the reason for dropping it.
    expect(build({ calibrationMode: 'CITY' }, { lat: 54.35, lng: 18.6, radius: 2 })).toMatchObject(nowhere)
    expect(build({})).toMatchObject(nowhere)
  })
})
