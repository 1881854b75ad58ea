import ChevronDown from 'lucide-react-native/icons/chevron-down'
import ChevronUp from 'lucide-react-native/icons/chevron-up'
import Handshake from 'lucide-react-native/icons/handshake'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { Icon, Text, type Theme, Touchable, useStyles, useTheme, withAlpha } from '@/ui'

import { useExtraCosts } from './usePriceTexts'

/** The agent's commission. A tap explains that it isn't added to the price. */
export function CommissionPill({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { isDark } = useTheme()
  const [isOpen, setIsOpen] = useState(false)
  const { commission: amount } = useExtraCosts(details)
  const { commission } = details
  if (!commission) return null
  const { isZero, percentLabel: percent, companyName } = commission
  const look = looks[isZero ? 'zero' : 'paid']
  const ink = look.ink[isDark ? 'dark' : 'light']
  return (
    <Touchable
      aria-expanded={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      pressedScale={0.99}
      style={[styles.pill, { backgroundColor: withAlpha(look.color, 0.12), borderColor: withAlpha(look.color, 0.35) }]}
    >
      <View style={styles.top}>
        <Icon icon={Handshake} size={17} color={ink} />
        <Text variant="badge" color={ink} allowFontScaling={false} style={styles.label}>
          {t(isZero ? 'offer.detail.commission.pillZero' : 'offer.detail.commission.pillAgent')}
        </Text>
        <Text variant="strong" color={ink} allowFontScaling={false}>
          {isZero ? t('offer.detail.commission.zeroHero') : percent}
        </Text>
        {!isZero && (
          <Text variant="badge" color={ink} allowFontScaling={false}>
            {t('offer.detail.commission.approxAmount', { amount })}
          </Text>
        )}
        <Icon icon={isOpen ? ChevronDown : ChevronUp} size={15} color={ink} />
      </View>
      {isOpen && (
        <Text variant="caption">
          {isZero
            ? t('offer.detail.commission.bodyZero', {
                agentNote: companyName
                  ? t('offer.detail.commission.bodyZeroCompany', { companyName })
                  : t('offer.detail.commission.bodyZeroAgentDefault'),
              })
            : t('offer.detail.commission.bodyPaid', {
                amount,
                percent,
                agentSuffix: companyName ? ` ${companyName}` : t('offer.detail.commission.bodyPaidAgentDefault'),
              })}
          {!isZero && <Text style={styles.bold}>{t('offer.detail.commission.bodyPaidVatBold')}</Text>}
        </Text>
      )}
    </Touchable>
  )
}

const looks = {
  zero: { color: '#10b981', ink: { light: '#04704f', dark: '#34d399' } },
  paid: { color: '#f97316', ink: { light: '#9a3f07', dark: '#fdba74' } },
} as const

const createStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    pill: { gap: 2, paddingHorizontal: 10, paddingVertical: 7, borderRadius: radius.large, borderWidth: 1 },
    top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    label: { flex: 1, letterSpacing: 0.5 },
    bold: { fontWeight: '800' },
  })
