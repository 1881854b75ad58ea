import { StyleSheet } from 'react-native'

import { type TextKey, useI18n } from '@/core/i18n'
import { normalizeOfferPropertyType } from '@/domain/listing'
import { readLooseNumber } from '@/domain/numberReaders'
import { AmountField, InfoGroup, InfoRow, StepButtons } from '@/ui'

import { Section } from '../../Section'
import { useEditorState, useFormField } from '../editor'
import { settleArea } from '../form'

const texts = 'offer.edit.parameters'

export function EditorParameters() {
  const { t } = useI18n()
  const type = useEditorState(({ offer }) => normalizeOfferPropertyType(offer.propertyType))
  const [yearBuilt, setYearBuilt] = useFormField('yearBuilt')
  return (
    <Section title={t(`${texts}.sectionTitle`)}>
      <InfoGroup>
        <AreaRow name="area" title={type === 'PLOT' ? `${texts}.plotArea` : `${texts}.area`} placeholder="0" />
        {type === 'HOUSE' && <AreaRow name="plotArea" title={`${texts}.plotArea`} placeholder="—" />}
        <CountRow name="rooms" />
        <CountRow name="floor" />
        <InfoRow
          title={t(`${texts}.yearBuilt`)}
          right={
            <AmountField
              label={t(`${texts}.yearBuilt`)}
              placeholder={t(`${texts}.yearPlaceholder`)}
              value={yearBuilt}
              onChange={setYearBuilt}
              maxLength={4}
              isInline
              style={styles.year}
            />
          }
        />
      </InfoGroup>
    </Section>
  )
}

type AreaRowProps = { name: 'area' | 'plotArea'; title: TextKey; placeholder: string }

function AreaRow({ name, title, placeholder }: AreaRowProps) {
  const { t } = useI18n()
  const [area, setArea] = useFormField(name)
  const saved = useEditorState(state => state.saved[name])
  return (
    <InfoRow
      title={t(title)}
      right={
        <AmountField
          label={t(title)}
          placeholder={placeholder}
          value={area}
          onChange={setArea}
          onBlur={() => setArea(settleArea(area, saved))}
          hasDecimals
          unit="m²"
          isInline
        />
      }
    />
  )
}

function CountRow({ name }: { name: 'rooms' | 'floor' }) {
  const { t } = useI18n()
  const [count, setCount] = useFormField(name)
  const title = t(`${texts}.${name}`)
  const isGround = name === 'floor' && count === '0'
  return (
    <InfoRow
      title={title}
      subtitle={isGround ? t('offer.shared.floorGroundLabel') : undefined}
      right={
        <StepButtons
          value={count ? readLooseNumber(count) : null}
          steps={[-1, 1]}
          onChange={next => setCount(String(next))}
          labelOf={step => `${title} ${step < 0 ? '−' : '+'}1`}
          style={styles.steps}
        >
          <AmountField
            label={title}
            placeholder="0"
            value={count}
            onChange={setCount}
            isInline
            textAlign="center"
            maxLength={3}
            style={styles.count}
          />
        </StepButtons>
      }
    />
  )
}

const styles = StyleSheet.create({
  steps: { flexWrap: 'nowrap' },
  // The title takes the remaining width.
  year: { flexGrow: 0, flexBasis: 148 },
  count: { flexGrow: 0, flexBasis: 44, minWidth: 44 },
})
