import Briefcase from 'lucide-react-native/icons/briefcase'
import Building from 'lucide-react-native/icons/building'
import Gift from 'lucide-react-native/icons/gift'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { Card, Icon, Pill, Text, useTheme } from '@/ui'

import { useDraftCommission } from './useDraftCommission'

/** The agent's commission as buyers will see it. */
export function CommissionCard() {
  const { t } = useI18n()
  const { colors } = useTheme()
  const company = useAuthStore(({ user }) => user?.companyName)
  const commission = useDraftCommission()
  if (!commission) return null
  const { isZero, percent, amount } = commission
  const color = isZero ? 'accent' : 'warning'
  const texts = 'addOffer.step6.commission'
  return (
    <Card style={[styles.card, { borderWidth: 1, borderColor: colors[color] }]}>
      <View style={styles.top}>
        <Pill title={t(`${texts}.badge`)} icon={isZero ? Gift : Briefcase} color={color} />
        <Text variant="strong" color={color}>
          {percent}
        </Text>
      </View>
      <Text variant="heading">{t(isZero ? `${texts}.titleZero` : `${texts}.titleDefault`)}</Text>
      <Text variant="price" color={color}>
        {amount}
      </Text>
      <Text variant="caption">
        {t(isZero ? `${texts}.subtitleZeroPrefix` : `${texts}.subtitleDefaultPrefix`)}{' '}
        <Text color={color} style={styles.bold}>
          {isZero ? t(`${texts}.subtitleZeroHighlight`) : percent}
        </Text>{' '}
        {t(isZero ? `${texts}.subtitleZeroSuffix` : `${texts}.subtitleDefaultSuffix`)}
        {!isZero && <Text style={styles.bold}> {t(`${texts}.subtitleVatNote`)}</Text>}
      </Text>
      {Boolean(company) && (
        <View style={styles.company}>
          <Icon icon={Building} size={16} color="textMuted" />
          <Text variant="label" numberOfLines={1} style={styles.name}>
            {company}
          </Text>
        </View>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  bold: { fontWeight: '700' },
  company: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
})
