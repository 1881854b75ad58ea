import { useMemo } from 'react'

import { type TextKey, type Translate, useI18n } from '@/core/i18n'
import { SideBySide, WheelColumn, type WheelOption } from '@/ui'

import { type OfferDraft } from '../../draft/draft'
import { parameterProgress } from '../../draft/parameters'
import { useOfferStore } from '../../draft/store'
import { areaOptions, floorOptions, heatingChoices, plotAreaOptions, roomOptions, yearOptions } from './wheelOptions'

/** The area, and the plot area of a house. */
export function AreaWheels() {
  const isPlot = useOfferStore(({ draft }) => draft.propertyType === 'PLOT')
  const isHouse = useOfferStore(({ draft }) => draft.propertyType === 'HOUSE')
  const hasArea = useOfferStore(({ draft }) => parameterProgress(draft).hasArea)
  const hasSizes = useOfferStore(({ draft }) => parameterProgress(draft).hasSizes)
  return (
    <>
      <DraftWheel
        field="area"
        title={isPlot ? 'addOffer.step3.sections.plotArea' : 'addOffer.step3.sections.area'}
        optionsOf={areaOptions}
        hasHint={!hasArea}
      />
      {isHouse && (
        <DraftWheel
          field="plotArea"
          title="addOffer.step3.sections.housePlotArea"
          optionsOf={plotAreaOptions}
          hasHint={hasArea && !hasSizes}
        />
      )}
    </>
  )
}

/** Each wheel is locked until the one before it has a value. */
export function DetailWheels() {
  const isHouse = useOfferStore(({ draft }) => draft.propertyType === 'HOUSE')
  const hasRooms = useOfferStore(({ draft }) => parameterProgress(draft).hasRooms)
  const hasFloor = useOfferStore(({ draft }) => parameterProgress(draft).hasFloor)
  return (
    <SideBySide>
      <DraftWheel field="rooms" title="addOffer.step3.pickers.rooms" optionsOf={roomOptions} />
      {!isHouse && (
        <DraftWheel field="floor" title="addOffer.step3.pickers.floor" optionsOf={floorOptions} isLocked={!hasRooms} />
      )}
      <DraftWheel field="yearBuilt" title="addOffer.step3.pickers.year" optionsOf={yearOptions} isLocked={!hasFloor} />
    </SideBySide>
  )
}

export const HeatingWheel = () => (
  <DraftWheel field="heating" title="addOffer.step3.sections.heating" optionsOf={heatingChoices} />
)

type DraftWheelProps = {
  field: 'area' | 'plotArea' | 'rooms' | 'floor' | 'yearBuilt' | 'heating'
  title: TextKey
  /** Must be a stable function, because its long lists are memoized. */
  optionsOf: (t: Translate, value: string, type: OfferDraft['propertyType']) => readonly WheelOption[]
  hasHint?: boolean
  isLocked?: boolean
}

function DraftWheel({ field, title, optionsOf, hasHint = false, isLocked }: DraftWheelProps) {
  const { t } = useI18n()
  const value = useOfferStore(({ draft }) => draft[field])
  const type = useOfferStore(({ draft }) => draft.propertyType)
  const updateDraft = useOfferStore(state => state.updateDraft)
  const options = useMemo(() => optionsOf(t, value, type), [optionsOf, t, value, type])
  return (
    <WheelColumn
      title={t(title)}
      value={value}
      options={options}
      disabled={isLocked}
      hint={hasHint ? t('addOffer.step3.wheelHint') : undefined}
      // For plots, both fields hold the same area.
      onChange={chosen => updateDraft({ [field]: chosen, ...(type === 'PLOT' && { plotArea: chosen }) })}
    />
  )
}
