import { type TextKey, useI18n } from '@/core/i18n'
import { formatPercentLabel, parseAgentCommissionPercent } from '@/domain/money'
import { Text } from '@/ui'

import { type CommissionFieldsProps } from './CommissionFields'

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

type CommissionExplanationProps = Pick<CommissionFieldsProps, 'page'> & {
  /** As typed. */
  percent: string
  isZero: boolean
}

/** What the commission means for the buyer. */
export function CommissionExplanation({ page, percent, isZero }: CommissionExplanationProps) {
  const { t } = useI18n()
  const isEditor = page === 'editor'
  const isDeclared = percent.trim() !== ''
  if (isZero) {
    return (
      <Text variant="caption">
        {t(isEditor ? 'offer.edit.commission.subtitleZero' : 'addOffer.step4.commission.subtitleZero')}
      </Text>
    )
  }
  const { before, after, note }: Sentence = sentences[isEditor ? (isDeclared ? 'editor' : 'editorEmpty') : 'wizard']
  const share = isDeclared ? formatPercentLabel(parseAgentCommissionPercent(percent) ?? NaN) : 'X%'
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
