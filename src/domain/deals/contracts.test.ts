/*
 * Checks the rules for what two sides of a deal exchange through chat: events, reviews and the
 * closing of a sale. Events and reviews are normalized when valid and become null otherwise. A
 * closed sale is recognized from the deal's status or from the wording of a message, so some tests
 * depend on the translations.
 */
import { catalogues } from '@/i18n'

import {
  buildSharedDealReviewPayload,
  canFinalizeTransition,
  DEAL_REVIEW_PREFIX,
  isDealSaleFinalizedMessage,
  isDealTransactionFinalized,
  parseSharedDealReviewMessage,
  validateSharedDealEventPayload,
} from '.'

describe('deal events', () => {
  // Untidy on purpose: a space, lower case and an amount as text. The refused cases below each
  // change one field of this or of `visit`.
  const bid = { entity: ' bid', action: 'proposed', status: 'pending', amount: '480000' }
  const visit = { ...bid, entity: 'APPOINTMENT', amount: undefined, proposedDate: '2030-05-01T10:00:00Z' }

  test('are normalized and keep unknown fields', () => {
    // The id "3" becomes a number, -1 is no id and becomes null, and fields that are absent are
    // filled with null.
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

  // A bid needs a positive amount and an appointment needs a readable date. "ACCEPT" is not among
  // the accepted actions.
  test.each([
    { ...bid, status: undefined },
    { ...bid, action: 'ACCEPT' },
    { ...bid, amount: 0 },
    { ...bid, amount: 'dużo' },
    { ...visit, proposedDate: 'jutro' },
    { ...visit, proposedDate: null },
  ])('are refused if they are incomplete or invalid: %j', event => {
    expect(validateSharedDealEventPayload(event)).toBeNull()
  })
})

describe('deal reviews', () => {
  const review = { dealId: '7', targetId: 3, rating: 4.5, review: ' Polecam ', senderId: 0, isAdmin: true }

  test('can be read back from their chat message', () => {
    const sent = buildSharedDealReviewPayload(review)
    // The rating 4.5 is rounded to 5, and fields that don't belong to a review, such as `isAdmin`,
    // are not passed on.
    expect(sent).toEqual({ dealId: 7, targetId: 3, rating: 5, review: 'Polecam' })
    // Space before the prefix doesn't hide the review.
    expect(parseSharedDealReviewMessage(` ${DEAL_REVIEW_PREFIX}${JSON.stringify(sent)}`)).toEqual(sent)
    // A blank text leaves the key out instead of sending an empty string.
    expect(buildSharedDealReviewPayload({ ...review, review: '  ' })).not.toHaveProperty('review')
  })

  // 0.5 is refused although rounding would lift it to 1, so the limits apply to the rating as
  // given. A text of 1001 characters is too long.
  test.each([{ rating: 0.5 }, { rating: 5.5 }, { rating: null }, { dealId: 0 }, { review: 'x'.repeat(1001) }])(
    'are refused if a field is missing or beyond its limit (case %#)',
    change => {
      expect(buildSharedDealReviewPayload({ ...review, ...change })).toBeNull()
    },
  )

  test.each(['Polecam', `${DEAL_REVIEW_PREFIX}no json`, `${DEAL_REVIEW_PREFIX}{"rating":5}`])(
    'are not read from the message "%s"',
    message => {
      expect(parseSharedDealReviewMessage(message)).toBeNull()
    },
  )
})

describe('a closed sale', () => {
  // Accepting the price closes nothing by itself: the text must also say that the offer was
  // withdrawn from the market. Case and the kind of white space don't matter, and "nie" right
  // before the phrase denies it.
  test.each([
    ['ZAMYKAM SPRZEDAŻ', true],
    ['Ostatecznie akceptuję cenę, oferta wycofana  z rynku', true],
    ['Transakcja\nsfinalizowana', true],
    ['ostatecznie akceptuję cenę', false],
    ['Jeszcze nie zamykam sprzedaży', false],
    ['Czy dziś zamykam sprzedaż?', false],
    ['', false],
  ])('is recognized by the message "%s": %s', (text, isClosing) => {
    expect(isDealSaleFinalizedMessage(text)).toBe(isClosing)
  })

  // Ties the translations to the phrases in `closedSale.ts`: if the wording of `acceptChatNote`
  // changes, the phrases must change with it.
  test.each(['pl', 'en', 'ru'] as const)('is recognized by the app\'s own closing message in "%s"', locale => {
    const { acceptChatNote } = catalogues[locale].dealroom.finalConfirm
    expect(isDealSaleFinalizedMessage(acceptChatNote.replace('{{amount}}', '480 000 PLN'))).toBe(true)
  })

  test("is recognized by the deal's status or by a message", () => {
    // The second message has no `content`, so its `text` is read instead.
    const messages = [{ content: 'Dzień dobry' }, { text: 'Zamykam sprzedaż' }]
    expect(isDealTransactionFinalized({ dealStatus: ' sold ' })).toBe(true)
    expect(isDealTransactionFinalized({ dealStatus: 'AGREED', messages })).toBe(true)
    // Only the greeting is left, and "AGREED" is not a final status.
    expect(isDealTransactionFinalized({ dealStatus: 'AGREED', messages: messages.slice(0, 1) })).toBe(false)
  })

  test('requires the status AGREED and an accepted bid', () => {
    // The status is compared in upper case and the bid's id may be text, but 0 is no id.
    expect(canFinalizeTransition({ dealStatus: 'agreed', acceptedBidId: '5' })).toBe(true)
    expect(canFinalizeTransition({ dealStatus: 'agreed', acceptedBidId: 0 })).toBe(false)
    expect(canFinalizeTransition({ dealStatus: 'ACTIVE', acceptedBidId: 5 })).toBe(false)
  })
})
