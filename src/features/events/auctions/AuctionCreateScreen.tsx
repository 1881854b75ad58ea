import Lightbulb from 'lucide-react-native/icons/lightbulb'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { createAuctionEvent, defaultAuctionEndIso, defaultAuctionStartIso } from '@/data/auctions'
import { formatCurrencySuffix } from '@/domain/money'
import { AmountField, Banner, Button, FormScroll, showDialog, Text, TextField, useInsets } from '@/ui'

import { EventPage } from '../shared/EventPage'
import { OwnListingChoice, useOwnListingChoice } from '../shared/OwnListingChoice'
import { AUCTION_COLOR } from './auctionColor'

/** Puts one of the owner's listings up for auction. */
export function AuctionCreateScreen({ navigation }: RootScreenProps<'AuctionCreate'>) {
  const { t } = useI18n()
  const insets = useInsets()
  const choice = useOwnListingChoice()
  const { chosen } = choice
  const [typed, setTyped] = useState<{ offerId?: number; price: string }>({ price: '' })
  const [reserve, setReserve] = useState('')
  const [step, setStep] = useState('')
  const [title, setTitle] = useState('')
  const [description, setDescription] = useState('')

  // Each listing begins with a price of its own; the typed one belongs to the listing that it was typed for.
  const offered = chosen && chosen.price.amount > 0 ? String(Math.round(chosen.price.amount * 0.9)) : typed.price
  const startPrice = typed.offerId === chosen?.id ? typed.price : offered
  const currency = chosen?.price.currency ?? 'PLN'
  const unit = formatCurrencySuffix(currency)
  const priceLabel = t('auction.create.startPrice', { currency })

  const { isBusy, run: publish } = useTask(async isCurrent => {
    if (!chosen) return
    const tell = (text: string) => void showDialog({ title: t('auction.create.title'), text })
    if (!(Number(startPrice) > 0)) return tell(priceLabel)
    const answer = await createAuctionEvent({
      offerId: chosen.id,
      title: title.trim() || undefined,
      description: description.trim() || undefined,
      startPrice: Number(startPrice),
      reservePrice: reserve ? Number(reserve) : null,
      minIncrement: step ? Number(step) : null,
      startsAt: defaultAuctionStartIso(),
      endsAt: defaultAuctionEndIso(),
    })
    if (!answer.ok) return tell(failureText(answer))
    await showDialog({ title: t('auction.create.successTitle'), text: t('auction.create.successBody') })
    // The way back leads to the hub, not to a form that has been sent.
    if (isCurrent()) navigation.replace('AuctionEvent', { eventId: answer.value.id })
  })

  return (
    <EventPage title={t('auction.create.title')}>
      <FormScroll contentContainerStyle={[styles.form, { paddingBottom: insets.bottom + 32 }]}>
        <Banner icon={Lightbulb} title={t('auction.create.guideTitle')}>
          {[t('auction.create.guideStart'), t('auction.create.guideReserve'), t('auction.create.guideAntiSnipe')]
            .map(line => `• ${line}`)
            .join('\n')}
        </Banner>
        <View style={styles.section}>
          <Text variant="heading">{t('auction.create.pickOffer')}</Text>
          <OwnListingChoice
            choice={choice}
            label={t('auction.create.pickOffer')}
            empty={t('auction.create.noOffers')}
            color={AUCTION_COLOR}
          />
        </View>
        <AmountField
          label={priceLabel}
          value={startPrice}
          onChange={price => setTyped({ offerId: chosen?.id, price })}
          isGrouped
          maxLength={15}
          unit={unit}
        />
        <AmountField
          label={t('auction.create.reservePrice')}
          value={reserve}
          onChange={setReserve}
          isGrouped
          maxLength={15}
          unit={unit}
        />
        <AmountField
          label={t('auction.create.minIncrement')}
          value={step}
          onChange={setStep}
          isGrouped
          maxLength={15}
          unit={unit}
        />
        <TextField label={t('auction.create.eventTitle')} value={title} onChangeText={setTitle} maxLength={200} />
        <TextField
          label={t('auction.create.eventDescription')}
          value={description}
          onChangeText={setDescription}
          maxLength={5000}
          multiline
          rows={3}
        />
        <Button
          title={t('auction.create.publish')}
          color={AUCTION_COLOR}
          isBusy={isBusy}
          disabled={!chosen}
          onPress={publish}
        />
      </FormScroll>
    </EventPage>
  )
}

const styles = StyleSheet.create({
  form: { gap: 20, width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 16, paddingTop: 8 },
  section: { gap: 10 },
})
