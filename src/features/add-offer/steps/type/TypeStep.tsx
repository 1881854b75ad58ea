import BookOpenText from 'lucide-react-native/icons/book-open-text'
import KeyRound from 'lucide-react-native/icons/key-round'
import Tag from 'lucide-react-native/icons/tag'

import { useI18n } from '@/core/i18n'
import { type TransactionType } from '@/domain/listing'
import { conditionFacts, type Fact, propertyTypeFacts } from '@/listing-ui'
import { Text } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { StepPage, StepSection } from '../../layout/StepPage'
import { Tip } from '../../layout/Tip'
import { useSectionScroll } from '../../layout/useSectionScroll'
import { propertyTypePatch, transactionPatch } from './choices'
import { OptionTiles } from './OptionTiles'

const transactions: readonly Fact<TransactionType>[] = [
  { name: 'SELL', title: 'addOffer.step1.transaction.sell', icon: Tag },
  { name: 'RENT', title: 'addOffer.step1.transaction.rent', icon: KeyRound },
]

/** Transaction, property type and condition. Each answer shows the next question. */
export function TypeStep() {
  const { t } = useI18n()
  const { page, place, goTo } = useSectionScroll<'propertyType' | 'condition'>()
  const updateDraft = useOfferStore(state => state.updateDraft)
  const transactionType = useOfferStore(({ draft }) => draft.transactionType)
  const propertyType = useOfferStore(({ draft }) => draft.propertyType)
  const condition = useOfferStore(({ draft }) => draft.condition)

  return (
    <StepPage
      ref={page}
      step={1}
      title={
        <>
          <Text color="accent">{t('addOffer.step1.headerPrefix')}</Text>
          {t('addOffer.step1.headerSuffix')}
        </>
      }
      hint={{ icon: BookOpenText, text: t('addOffer.step1.footerHint') }}
    >
      <StepSection title={t('addOffer.step1.sections.transaction')}>
        <OptionTiles
          options={transactions}
          value={transactionType}
          onSelect={value => {
            updateDraft(transactionPatch(value, transactionType))
            goTo('propertyType')
          }}
        />
        {transactionType === '' && (
          <Tip gesture="tap" title={t('addOffer.step1.tapTip.title')} text={t('addOffer.step1.tapTip.subtitle')} />
        )}
      </StepSection>
      {transactionType !== '' && (
        <StepSection title={t('addOffer.step1.sections.propertyType')} onLayout={place('propertyType')}>
          <OptionTiles
            options={propertyTypeFacts.wizard}
            value={propertyType}
            onSelect={value => {
              updateDraft(propertyTypePatch(value, propertyType))
              goTo(value === 'PLOT' ? 'end' : 'condition')
            }}
          />
        </StepSection>
      )}
      {propertyType !== '' && propertyType !== 'PLOT' && (
        <StepSection title={t('addOffer.step1.sections.condition')} onLayout={place('condition')}>
          <OptionTiles
            options={conditionFacts.wizard}
            value={condition}
            onSelect={value => updateDraft({ condition: value })}
          />
        </StepSection>
      )}
    </StepPage>
  )
}
