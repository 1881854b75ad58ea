import { useNavigation } from '@react-navigation/native'
import { type NativeStackNavigationProp } from '@react-navigation/native-stack'
import MapPinOff from 'lucide-react-native/icons/map-pin-off'
import { useState } from 'react'
import { View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type AddOfferParamList } from '@/core/navigation'
import { onBackAction } from '@/platform/backAction'
import { haptic } from '@/platform/haptics'
import { Banner, Button, InfoGroup, InfoRow, Sheet, showDialog, Text } from '@/ui'

import { getStepBlockMessage, isStepValid } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { routeOfStep } from '../../wizardStep'
import { checkPlace, commitAddress } from './placeFinder'
import { useShownPlace } from './shownPlace'

/** Asks whether the place is right before the step is left, also by the system's back action. */
export function ConfirmPlace() {
  const { t } = useI18n()
  const navigation = useNavigation<NativeStackNavigationProp<AddOfferParamList>>()
  const { isBigCity, locality, country, street, isAddressMissing, villageHint } = useShownPlace()
  const [wantedStep, setWantedStep] = useState<number | null>(null)
  /** Null until the place has been checked. */
  const [isFar, setIsFar] = useState<boolean | null>(null)
  const isBusy = isFar === null
  const stay = () => setWantedStep(null)

  useOnFocus(async isCurrent => {
    if (wantedStep === null) return
    const answer = await checkPlace(isCurrent)
    if (isCurrent()) setIsFar(answer)
  }, wantedStep)

  useOnFocus(() => {
    const ask = (step: number) => {
      // The second tap of the double tap that opened this step.
      if (step === 2) return true
      setIsFar(null)
      setWantedStep(step)
      return false
    }
    const { setNavigationGate } = useOfferStore.getState()
    setNavigationGate(ask)
    const forget = onBackAction(() => !ask(1))
    return () => {
      setNavigationGate(null)
      forget()
    }
  })

  const goOn = () => {
    if (wantedStep === null) return
    stay()
    commitAddress()
    // `isMetOnLeaving` has let an address pass that still had to be looked up.
    const { draft } = useOfferStore.getState()
    if (wantedStep > 2 && !isStepValid(2, draft)) {
      const texts = [getStepBlockMessage(2, draft), villageHint]
      void showDialog({
        title: t('addOffer.stepper.alerts.completeData.title'),
        text: texts.filter(Boolean).join('\n\n'),
      })
      return
    }
    haptic('medium')
    navigation.navigate(routeOfStep(wantedStep))
  }

  return (
    <Sheet
      isOpen={wantedStep !== null}
      onClose={stay}
      isInset
      title={t('addOffer.step2.confirm.title')}
      header={<Text variant="title">{t('addOffer.step2.confirm.title')}</Text>}
      footer={
        <View style={{ gap: 8 }}>
          <Button title={t('addOffer.step2.confirm.buttons.confirm')} isBusy={isBusy} onPress={goOn} />
          <Button kind="plain" title={t('addOffer.step2.confirm.buttons.edit')} onPress={stay} />
        </View>
      }
    >
      <Text variant="caption">{t('addOffer.step2.confirm.subtitle')}</Text>
      {isAddressMissing && !isBusy && (
        <Banner tone="warning" icon={MapPinOff} title={t('addOffer.step2.alerts.addressNotFound.title')}>
          {t('addOffer.step2.alerts.addressNotFound.message')}
        </Banner>
      )}
      {isFar && !isBusy && <Banner tone="warning" icon={MapPinOff} title={t('addOffer.step2.confirm.pinIsFar')} />}
      <InfoGroup>
        <InfoRow title={t('addOffer.step2.confirm.labels.cityDistrict')} value={locality} />
        {!isBigCity && <InfoRow title={t('addOffer.step2.confirm.labels.country')} value={country} />}
        <InfoRow
          title={t('addOffer.step2.confirm.labels.address')}
          value={street.trim() || t('addOffer.step2.confirm.fallbacks.noExactAddress')}
        />
      </InfoGroup>
      {villageHint !== '' && !isBusy && <Text variant="caption">{villageHint}</Text>}
    </Sheet>
  )
}
