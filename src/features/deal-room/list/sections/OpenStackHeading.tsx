import Pin from 'lucide-react-native/icons/pin'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { buildOfferSummaryLine, getReadableDealTitle } from '@/domain/deals'
import { Button, Pill, Text, useTheme } from '@/ui'

import { goldOf } from '../looks'
import { type DealStack } from '../state/arrangeDeals'

type OpenStackHeadingProps = { stack: DealStack; onToggle: () => void }

/** Heading above the cards of an open stack. */
export function OpenStackHeading({ stack, onToggle }: OpenStackHeadingProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const { deal } = stack.deals[0]!
  return (
    <View style={styles.opened}>
      <View style={styles.texts}>
        <Text variant="badge" color={goldOf(theme).ink}>
          {t('dealroom.list.expandedEyebrow', { id: deal.offerId ?? '-' })}
        </Text>
        <Text variant="strong" numberOfLines={2}>
          {getReadableDealTitle(deal)}
        </Text>
        <Text variant="caption">{buildOfferSummaryLine(deal)}</Text>
        {stack.isPinned && <Pill title={t('dealroom.list.pinnedStack')} icon={Pin} color="danger" />}
      </View>
      <Button title={t('dealroom.list.collapse')} kind="soft" size="small" onPress={onToggle} />
    </View>
  )
}

const styles = StyleSheet.create({
  opened: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 4 },
  texts: { flex: 1, gap: 2 },
})
