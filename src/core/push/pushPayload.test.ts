/*
 * Pins down two steps of push handling: merging loosely nested data into one flat record, and
 * reading a deal id and a listing id from that record or from a link. All cases are plain calls
 * without fakes or shared state.
 */
import { extractIdFromDeeplink, extractPushDealAndOfferIds, mergePushPayload } from './pushPayload'

test('merges the nested data of a push, also from JSON strings, into one flat record', () => {
  const merge = (baseData: unknown, triggerPayload?: unknown) => mergePushPayload({ baseData, triggerPayload })
  expect(merge({ payload: '{"dealId":7}' }, { dealId: 3, title: 'Anna' })).toMatchObject({ dealId: 7, title: 'Anna' })
  // The trigger's nested `data` is merged last, so 4 replaces both the top-level 1 and the nested
  // 2.
  expect(merge({ dealId: 1, data: { dealId: 2 } }, { data: '{"dealId":4}' }).dealId).toBe(4)
  expect(merge('[1, 2]', '{"dealId":3}')).toEqual({ dealId: 3 })
  expect(merge('no json', null)).toEqual({})
})

// `chat/abc` fails the digits-only deal pattern and is found by the path pattern instead. The
// empty `dealId=` is skipped in favour of `threadId`.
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
] as const)('the %s id in the link "%s" is %s', (kind, link, id) => {
  expect(extractIdFromDeeplink(link, kind)).toBe(id)
})

// In the second row `dealId: 0` is present and therefore decides: it gives null, and the valid
// `chatId` 5 isn't consulted.
test.each([
  [{ dealId: '7', offer: { id: 12 } }, 7, 12],
  [{ dealId: 0, chatId: 5 }, null, null],
  [{ targetType: 'deal', targetId: '12' }, 12, null],
  [{ targetType: 'FAVORITE_OFFER', targetId: '12' }, null, 12],
  [{ targetType: 'USER', targetId: '12' }, null, null],
  [{ link: 'brontavi://dealroom/42', offerId: 'x' }, 42, null],
])('the push %j has the deal id %s and the listing id %s', (payload, dealId, offerId) => {
  expect(extractPushDealAndOfferIds(payload)).toEqual({ dealId, offerId })
})
