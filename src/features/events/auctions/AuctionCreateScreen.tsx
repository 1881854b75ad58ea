import Lightbulb from 'lucide-react-native/icons/lightbulb'
import { useState } from 'react'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { createAuctionEvent } from '@/data/auctions'
import { defaultAuctionEndIso, defaultAuctionStartIso } from '@/domain/events'
import { Banner, showDialog } from '@/ui'

import { EventForm, EventTexts } from '../shared/EventForm'
import { MoneyField } from '../shared/MoneyField'
import { useOwnListingChoice } from '../shared/OwnListingChoice'
import { AUCTION_COLOR } from './auctionColor'

/** Puts one of the owner's listings up for auction. */
export function AuctionCreateScreen({ navigation }: RootScreenProps<'AuctionCreate'>) {
  const { t } = useI18n()
  const choice = useOwnListingChoice()
  const { chosen } = choice
  const [typed, setTyped] = useState<{ offerId?: number; price: string }>({ price: '' })
  const [reserve, setReserve] = useState('')
  const [step, setStep] = useState('')
  const [words, setWords] = useState({ title: '', description: '' })

  // The default price depends on the listing. A typed price counts only for the listing that it was typed for.
  const offered = chosen && chosen.price.amount > 0 ? String(Math.round(chosen.price.amount * 0.9)) : typed.price
  const startPrice = typed.offerId === chosen?.id ? typed.price : offered
  const currency = chosen?.price.currency ?? 'PLN'
  const priceLabel = t('auction.create.startPrice', { currency })

  const { isBusy, run: publish } = useTask(async isCurrent => {
    if (!chosen) return
    const tell = (text: string) => void showDialog({ title: t('auction.create.title'), text })
    if (!(Number(startPrice) > 0)) return tell(priceLabel)
    const answer = await createAuctionEvent({
      ...words,
      offerId: chosen.id,
      startPrice: Number(startPrice),
      reservePrice: reserve ? Number(reserve) : null,
      minIncrement: step ? Number(step) : null,
      startsAt: defaultAuctionStartIso(),
      endsAt: defaultAuctionEndIso(),
    })
    if (!answer.ok) return tell(failureText(answer))
    await showDialog({ title: t('auction.create.successTitle'), text: t('auction.create.successBody') })
    // Replaces the form, so that the back button leads to the hub.
    if (isCurrent()) navigation.replace('AuctionEvent', { eventId: answer.value.id })
  })

  return (
    <EventForm
      title={t('auction.create.title')}
      guide={
        <Banner icon={Lightbulb} title={t('auction.create.guideTitle')}>
          {[t('auction.create.guideStart'), t('auction.create.guideReserve'), t('auction.create.guideAntiSnipe')]
            .map(line => `• ${line}`)
            .join('\n')}
        </Banner>
      }
      listing={{
        choice,
        label: t('auction.create.pickOffer'),
        empty: t('auction.create.noOffers'),
        color: AUCTION_COLOR,
      }}
      publish={{
        title: t('auction.create.publish'),
        color: AUCTION_COLOR,
        isBusy,
        disabled: !chosen,
        onPress: publish,
      }}
    >
      <MoneyField
        label={priceLabel}
        value={startPrice}
        onChange={price => setTyped({ offerId: chosen?.id, price })}
        currency={currency}
      />
      <MoneyField label={t('auction.create.reservePrice')} value={reserve} onChange={setReserve} currency={currency} />
      <MoneyField label={t('auction.create.minIncrement')} value={step} onChange={setStep} currency={currency} />
      <EventTexts
        words={words}
        onChange={setWords}
        labels={{ title: t('auction.create.eventTitle'), description: t('auction.create.eventDescription') }}
      />
    </EventForm>
  )
}
