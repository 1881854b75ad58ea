import { useState } from 'react'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { isSameUser } from '@/core/session'
import { placeAuctionBid } from '@/data/auctions'
import { type Auction } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { confirm, showDialog } from '@/ui'

import { askToSignIn } from '../shared/askToSignIn'
import { createAuctionCheck } from './createAuctionCheck'

const tell = (text: string) => void showDialog({ title: t('auction.event.title'), text })

/**
 * State and submission of the next bid. The component needs a `key` with the auction and the user. `typedBefore`
 * restores the amount of a row that was scrolled away, or of a guest who had to sign in.
 */
export function useBid(auction: Auction, typedBefore: string | null = null) {
  const { id, nextMinBid } = auction
  // Until the user types an amount, the field shows the latest minimum bid.
  const [typed, setAmount] = useState(typedBefore)
  const amount = typed ?? String(Math.ceil(nextMinBid))

  const { isBusy, run: submit } = useTask(async () => {
    const session = currentSession()
    if (!session) {
      const page = { name: 'AuctionEvent', params: { eventId: id, bid: typed ?? undefined } }
      return void askToSignIn(t('auction.event.title'), t('auction.event.loginRequired'), page)
    }
    const bid = Number(amount)
    if (!(bid > 0)) return tell(t('auction.event.bidTooLow'))
    const isStillHere = createAuctionCheck()
    if (!(await isMeant(auction, bid)) || !isStillHere()) return
    const answer = await placeAuctionBid(id, bid)
    // Keeps an amount that was typed in the meantime.
    if (answer.ok) setAmount(now => (now === typed ? null : now))
    // Also shown on other pages, because the user may think that the bid was placed.
    else if (isSameUser(session.userId)) tell(failureText(answer))
  })

  return { amount, typed, setAmount, isBusy, submit }
}

const isMeant = ({ title, city, currency }: Auction, bid: number): Promise<boolean> =>
  confirm({
    title: t('auction.event.confirmBidTitle'),
    text: `${[title, city].filter(Boolean).join(', ')}\n${formatAmountWithCurrency(bid, currency)}\n\n${t('auction.event.confirmBidBody')}`,
    yes: t('auction.event.outbidCta'),
  })
