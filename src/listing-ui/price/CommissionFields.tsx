import Briefcase from 'lucide-react-native/icons/briefcase'
import CirclePlus from 'lucide-react-native/icons/circle-plus'
import Gift from 'lucide-react-native/icons/gift'
import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import X from 'lucide-react-native/icons/x'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import {
  AGENT_COMMISSION_DEFAULT_PERCENT,
  AGENT_COMMISSION_MIN_PERCENT,
  AGENT_COMMISSION_ZERO_PERCENT,
  type CommissionDraft,
  type CurrencyCode,
  declareCommission,
  formatPercentLabel,
  isZeroCommissionPercent,
  parseAgentCommissionPercent,
  shouldWarnCommissionPercentDraft,
} from '@/domain/money'
import { Banner, Button, Card, IconButton, Pill, SideBySide, Text, type Theme, useStyles, withHaptic } from '@/ui'

import { CommissionExplanation } from './CommissionExplanation'
import { CommissionPair } from './CommissionPair'
import { CommissionSwitch } from './CommissionSwitch'

export type CommissionFieldsProps = {
  /** Determines texts and layout. The wizard shows percent and amount, the editor one of them at a time. */
  page: 'wizard' | 'editor'
  value: CommissionDraft
  onChange: (value: CommissionDraft) => void
  /** As typed. */
  price: string
  currency: CurrencyCode
}

/** The commission that an agent takes on a listing: none declared, none taken, or a part of the price. */
export function CommissionFields({ page, value, onChange, price, currency }: CommissionFieldsProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [isFocused, setIsFocused] = useState(false)
  const texts = page === 'editor' ? 'offer.edit.commission' : 'addOffer.step4.commission'
  const isDeclared = value.percent.trim() !== ''
  const isZero = isZeroCommissionPercent(parseAgentCommissionPercent(value.percent))
  const isWrong = shouldWarnCommissionPercentDraft(value.percent, { isFocused })
  const color = isZero ? 'accent' : 'warning'
  const declare = withHaptic('medium', (percent: number) => onChange(declareCommission(value, percent, price)))
  const fields = { page, value, onChange, price, currency, isZero, onFocusChange: setIsFocused }
  return (
    <Card style={[styles.card, isDeclared && styles[isWrong ? 'danger' : color]]}>
      <View style={styles.top}>
        <Pill title={t(`${texts}.badge`)} icon={isZero ? Gift : Briefcase} color={color} />
        {isDeclared && (
          <IconButton
            icon={X}
            label={t('offer.money.commission.clear')}
            kind="quiet"
            size={28}
            onPress={withHaptic('light', () => onChange({ ...value, percent: '' }))}
          />
        )}
      </View>
      <Text variant="heading">{t(isZero ? `${texts}.titleZero` : `${texts}.titleDefault`)}</Text>
      <CommissionExplanation page={page} percent={value.percent} isZero={isZero} />
      {isDeclared ? (
        page === 'editor' ? (
          <CommissionSwitch {...fields} />
        ) : (
          <CommissionPair {...fields} />
        )
      ) : (
        <SideBySide>
          <Button
            title={t(`${texts}.addDefault`, { percent: formatPercentLabel(AGENT_COMMISSION_DEFAULT_PERCENT) })}
            icon={CirclePlus}
            kind="soft"
            size="small"
            color="warning"
            onPress={() => declare(AGENT_COMMISSION_DEFAULT_PERCENT)}
            style={styles.start}
          />
          <Button
            title={t(`${texts}.addZero`)}
            icon={Gift}
            kind="soft"
            size="small"
            onPress={() => declare(AGENT_COMMISSION_ZERO_PERCENT)}
            style={styles.start}
          />
        </SideBySide>
      )}
      {isWrong && (
        <Banner tone="danger" icon={TriangleAlert}>
          {t('addOffer.step4.commission.warnMinOnly', { min: formatPercentLabel(AGENT_COMMISSION_MIN_PERCENT) })}
        </Banner>
      )}
    </Card>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    card: { gap: space.medium },
    top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 28 },
    start: { minHeight: 48, paddingHorizontal: space.small },
    accent: { borderWidth: 1, borderColor: colors.accent },
    warning: { borderWidth: 1, borderColor: colors.warning },
    danger: { borderWidth: 1, borderColor: colors.danger },
  })
