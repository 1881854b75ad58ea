/*
 * Works out what a listing's page tells the buyer about the price, from the deal and its messages.
 * The price steps, the closing note and the deal's status are read separately, then merged into
 * one amount and one state. That state picks the title, body and tone, and also decides whether
 * the buyer's buttons disappear.
 */
import { t, type TextParams } from '@/core/i18n'
import { type catalogues } from '@/i18n'

import { readLooseNumber } from '../../numberReaders'
import { formatPolishNumber } from '../../polishNumber'
import { type Deal } from '../deal/deal'
import { dealEventEntries, type DealMessage } from '../messages/dealMessage'
import { canFinalizeTransition } from '../negotiation/closedSale'
import { findClosingNote, isSaleClosed } from '../negotiation/negotiation'
import { findAgreedPrice } from '../negotiation/priceTalk'
import { detectBuyerFinalPriceAcceptance } from '../negotiation/proposals'

/** What the page of a listing tells the buyer about the price. */
export type OfferDealPresentation = {
  transactionFinalized: boolean
  /** In PLN; 0 if there is none. */
  agreedPrice: number
  /** In the current language; null before the first proposal. */
  priceNegotiation: { title: string; body: string; tone: 'finalized' | 'confirmed' | 'pending' } | null
  /** There is nothing left to propose. */
  shouldHideBuyerNegotiationButtons: boolean
}

/**
 * The last price step, the buyer's acceptance and the right to close are each enough for an
 * agreement, but a closed sale is judged on its own by isSaleClosed.
 */
export function deriveOfferDealPresentation(messages: readonly DealMessage[], deal: Deal): OfferDealPresentation {
  const bids = dealEventEntries(messages, deal).filter(({ event }) => event.entity === 'BID')
  const latest = bids.at(-1)?.event
  const transactionFinalized = isSaleClosed(messages, deal)
  const acceptance = detectBuyerFinalPriceAcceptance(bids)
  const mayClose = canFinalizeTransition({ dealStatus: deal.status, acceptedBidId: deal.acceptedBidId })
  const isAgreed = acceptance !== null || mayClose || latest?.action === 'ACCEPTED'
  // The first source above 0 wins. In a closed sale whose note names 450 000, that amount is shown
  // even if the accepted bid says 460 000. The latest amount comes last and only counts after an
  // agreement or a closed sale, so an open offer isn't shown as agreed.
  const agreedPrice =
    (transactionFinalized && findNotedPrice(messages, deal)) ||
    findAgreedPrice(bids, deal.ownerId) ||
    acceptance?.amount ||
    (transactionFinalized || isAgreed ? latest?.amount : 0) ||
    0

  // An agreement without a known amount isn't settled: the text stays pending and, unless the sale
  // is closed, the buttons stay.
  const isSettled = isAgreed && agreedPrice > 0
  return {
    transactionFinalized,
    agreedPrice,
    priceNegotiation: describePrice(agreedPrice, {
      isFinalized: transactionFinalized,
      isTaken: isSettled && acceptance !== null,
      isSettled,
      isProposed: latest !== undefined,
    }),
    shouldHideBuyerNegotiationButtons: transactionFinalized || isSettled,
  }
}

type PriceState = Record<'isFinalized' | 'isTaken' | 'isSettled' | 'isProposed', boolean>

/**
 * A closed sale goes before a settled price, because both can be true at once.
 */
function describePrice(amount: number, state: PriceState): OfferDealPresentation['priceNegotiation'] {
  const price = `${formatPolishNumber(amount)} PLN`
  if (state.isFinalized) {
    const body = amount > 0 ? 'finalizedBody' : 'finalizedBodyNoPrice'
    return { title: say('finalizedTitle'), body: say(body, { price }), tone: 'finalized' }
  }
  if (state.isSettled) {
    const body = state.isTaken ? 'acceptedBody' : 'agreedBody'
    return { title: say('agreedTitle'), body: say(body, { price }), tone: 'confirmed' }
  }
  if (!state.isProposed) return null
  return { title: say('talkTitle'), body: say(amount > 0 ? 'talkBody' : 'talkBodyNoPrice', { price }), tone: 'pending' }
}

/**
 * Taken from the Polish catalogue, so a misspelt key fails type checking.
 */
type PriceText = keyof (typeof catalogues)['pl']['offer']['detail']['negotiation']['price']

const say = (text: PriceText, params?: TextParams) => t(`offer.detail.negotiation.price.${text}`, params)

/**
 * Matches the note in Polish, English or Russian. "Akceptuję cenę 450 000 PLN" yields "450 000 "
 * with its spaces; an amount with a decimal part doesn't match.
 */
const NOTED_PRICE = /(?:akceptuję cenę|accept price|принимаю цену)\s+(\d[\d\s]*)PLN/i

/** The price in the owner's closing note. */
const findNotedPrice = (messages: readonly DealMessage[], deal: Deal): number =>
  readLooseNumber(NOTED_PRICE.exec(findClosingNote(messages, deal)?.text ?? '')?.[1])
