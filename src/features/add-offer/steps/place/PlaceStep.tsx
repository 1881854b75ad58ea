import LocateFixed from 'lucide-react-native/icons/locate-fixed'
import Map from 'lucide-react-native/icons/map'
import { View } from 'react-native'

import { useOnFocus, useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { hasValidMapCoordinates } from '@/domain/places'
import { PlaceChoice } from '@/listing-ui/place'
import { haptic } from '@/platform/haptics'
import { IconButton, InfoGroup, InfoRow, PressGuard, Spinner, Switch, TextField, withHaptic } from '@/ui'

import { ADD_OFFER_STREET_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { lengthNote } from '../../layout/lengthNote'
import { StepPage, StepSection } from '../../layout/StepPage'
import { ConfirmPlace } from './ConfirmPlace'
import { PinMap } from './PinMap'
import { chooseCity, chooseDistrict, commitAddress, goToDevice, namePin, searchAddress } from './placeFinder'
import { useShownPlace } from './shownPlace'

/** Where the property is: by its address, by the map, or by the names of city and district. */
export function PlaceStep() {
  const { t } = useI18n()
  const { isBigCity, isInPoland, city, district, country, street, isExact, villageHint } = useShownPlace()
  const { updateDraft } = useOfferStore.getState()
  const hasStreet = street.trim().length >= ADD_OFFER_STREET_MIN

  useOnFocus(() => {
    const { lat, lng } = useOfferStore.getState().draft
    if (hasValidMapCoordinates(lat, lng)) void namePin()
    else void goToDevice({ isAsked: false })
  })
  const { isBusy: isLocating, run: locate } = useTask(async () => {
    haptic('light')
    if (await goToDevice({ isAsked: true })) haptic('success')
  })

  return (
    <View style={{ flex: 1 }}>
      <StepPage
        step={2}
        top={<PinMap />}
        title={t('addOffer.step2.header')}
        hint={{ icon: Map, text: t(`addOffer.step2.footerHint.${isInPoland ? 'poland' : 'international'}`) }}
      >
        <StepSection title={t('addOffer.step2.sections.searchAddress')}>
          <TextField
            placeholder={t('addOffer.step2.placeholders.street')}
            value={street}
            onChangeText={text => updateDraft({ street: text })}
            returnKeyType="search"
            onSubmitEditing={() => void searchAddress()}
            {...(isInPoland && lengthNote(street, ADD_OFFER_STREET_MIN))}
            {...(isInPoland &&
              isExact &&
              hasStreet &&
              !/\d/.test(street) && { error: t('addOffer.step2.streetBuildingHint') })}
            right={
              isLocating ? (
                <Spinner />
              ) : (
                <IconButton
                  icon={LocateFixed}
                  label={t('addOffer.step2.myLocation.a11y')}
                  size={44}
                  color="accent"
                  onPress={() => void locate()}
                />
              )
            }
          />
        </StepSection>
        {/* Another city has more or fewer districts, which moves the switch below them. */}
        <PressGuard rows={[city]} keyOf={name => name}>
          {isBigCity ? (
            hasStreet && (
              <PlaceChoice
                city={city}
                onCityPress={withHaptic('medium', chooseCity)}
                cityHeading={t('addOffer.step2.sections.city')}
                districtHeading={t('addOffer.step2.sections.district')}
                chosenDistricts={[district]}
                onDistrictPress={withHaptic('medium', name => void chooseDistrict(city, name))}
              />
            )
          ) : (
            <InfoGroup>
              <InfoRow
                title={t('addOffer.step2.sections.locality')}
                value={district}
                subtitle={`${t('addOffer.step2.localityHint')} ${villageHint}`.trim()}
              />
              <InfoRow
                title={t('addOffer.step2.sections.country')}
                value={country}
                subtitle={t('addOffer.step2.countryHint')}
              />
            </InfoGroup>
          )}
          <InfoGroup>
            <InfoRow
              title={t('addOffer.step2.exactLocation.label')}
              subtitle={t(`addOffer.step2.exactLocation.${isExact ? 'on' : 'off'}`)}
              disabled={!hasStreet}
              right={
                <Switch
                  label={t('addOffer.step2.exactLocation.label')}
                  value={isExact}
                  disabled={!hasStreet}
                  onChange={withHaptic('medium', commitAddress)}
                />
              }
            />
          </InfoGroup>
        </PressGuard>
      </StepPage>
      <ConfirmPlace />
    </View>
  )
}
