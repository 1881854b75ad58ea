import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal'
import { useEffect } from 'react'

import { useI18n } from '@/core/i18n'
import { isPolandLocationDraft } from '@/domain/places'

import { parameterProgress } from '../../draft/parameters'
import { useOfferStore } from '../../draft/store'
import { StepPage, StepSection } from '../../layout/StepPage'
import { useSectionScroll } from '../../layout/useSectionScroll'
import { Amenities } from './Amenities'
import { LandRegister } from './LandRegister'
import { AreaWheels, DetailWheels, HeatingWheel } from './Wheels'

/** Sizes, details and amenities. Each part comes once the one above it is complete; a plot has its area only. */
export function ParametersStep() {
  const { t } = useI18n()
  const { page, place, goOnTo, stay } = useSectionScroll<'details' | 'amenities'>()
  const isPlot = useOfferStore(({ draft }) => draft.propertyType === 'PLOT')
  const isInPoland = useOfferStore(({ draft }) => isPolandLocationDraft(draft))
  const hasSizes = useOfferStore(({ draft }) => parameterProgress(draft).hasSizes) && !isPlot
  const hasDetails = useOfferStore(({ draft }) => parameterProgress(draft).hasYear) && !isPlot

  const next = hasDetails ? 'amenities' : hasSizes ? 'details' : null
  const turned = useOfferStore(({ draft: { area, plotArea, yearBuilt } }) => `${area} ${plotArea} ${yearBuilt}`)
  useEffect(() => goOnTo(next), [goOnTo, next, turned])

  return (
    <StepPage
      ref={page}
      onTouchStart={stay}
      step={3}
      title={t('addOffer.step3.header')}
      hint={{
        icon: SlidersHorizontal,
        text: t(`addOffer.step3.footerHint.${isInPoland ? 'withLandRegistry' : 'withoutLandRegistry'}`),
      }}
    >
      <AreaWheels />
      {hasSizes && (
        <StepSection title={t('addOffer.step3.sections.details')} onLayout={place('details')}>
          <DetailWheels />
        </StepSection>
      )}
      {hasDetails && (
        <StepSection title={t('addOffer.step3.sections.amenities')} onLayout={place('amenities')}>
          <HeatingWheel />
          <Amenities />
        </StepSection>
      )}
      {hasDetails && isInPoland && (
        <StepSection title={t('addOffer.step3.sections.landRegistry')}>
          <LandRegister />
        </StepSection>
      )}
    </StepPage>
  )
}
