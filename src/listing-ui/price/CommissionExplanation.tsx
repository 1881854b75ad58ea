import { type TextKey, useI18n } from '@/core/i18n'
import { type CommissionDraft, formatPercentLabel, parseAgentCommissionPercent } from '@/domain/money'
import { Text } from '@/ui'

type Sentence = { before: TextKey; after?: TextKey; note: TextKey }

const sentences = {
  wizard: {
    before: 'addOffer.step4.commission.subtitleDefaultPrefix',
    after: 'addOffer.step4.commission.subtitleDefaultSuffix',
    note: 'addOffer.step4.commission.subtitleVatNote',
  },
  editor: {
    before: 'offer.edit.commission.subtitleWithSlotPrefix',
    after: 'offer.edit.commission.subtitleWithSlotSuffix',
    note: 'offer.edit.commission.subtitleWithSlotVat',
  },
  editorEmpty: { before: 'offer.edit.commission.subtitleEmpty', note: 'offer.edit.commission.subtitleEmptyVat' },
} satisfies Record<string, Sentence>

/** What the commission means for the buyer. */
export function CommissionExplanation({ value, isZero }: { value: CommissionDraft; isZero: boolean }) {
  const { t } = useI18n()
  const isDeclared = value.percent.trim() !== ''
  if (isZero) {
    return (
      <Text variant="caption">
        {t(value.mode ? 'offer.edit.commission.subtitleZero' : 'addOffer.step4.commission.subtitleZero')}
      </Text>
    )
  }
  const { before, after, note }: Sentence = sentences[value.mode ? (isDeclared ? 'editor' : 'editorEmpty') : 'wizard']
  const share = isDeclared ? formatPercentLabel(parseAgentCommissionPercent(value.percent) ?? NaN) : 'X%'
  return (
    <Text variant="caption">
      {t(before)}{' '}
      {after && (
        <>
          <Text style={bold}>{share}</Text> {t(after)}{' '}
        </>
      )}
      <Text style={bold}>{t(note)}</Text>
    </Text>
  )
}

const bold = { fontWeight: '700' } as const
