import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import Ellipsis from 'lucide-react-native/icons/ellipsis'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { chatColors, Icon, Text, Touchable, useInsets } from '@/ui'

const colors = chatColors.dark

type DealChatHeaderProps = {
  dealId: number | null
  title: string
  onBack: () => void
  /** Missing until it is known who the other side is. */
  onMore?: () => void
}

export function DealChatHeader({ dealId, title, onBack, onMore }: DealChatHeaderProps) {
  const { t } = useI18n()
  const ticked = (act: () => void) => () => {
    haptic('selection')
    act()
  }
  return (
    <View style={[styles.header, { paddingTop: useInsets().top + 8 }]}>
      <Touchable label={t('common.back')} hitSlop={16} onPress={ticked(onBack)} style={styles.button}>
        <Icon icon={ChevronLeft} size={26} color={colors.textBase} />
      </Touchable>
      <View style={styles.titles}>
        {dealId !== null && (
          <Text variant="badge" color={colors.primary} style={styles.eyebrow}>
            {t('dealroom.chat.transactionHeader', { id: dealId })}
          </Text>
        )}
        <Text variant="heading" role="heading" color={colors.textBase} numberOfLines={1}>
          {title || t('dealroom.chat.defaultTitle')}
        </Text>
      </View>
      {onMore && (
        <Touchable
          label={t('dealroom.chat.moreOptionsA11y')}
          hitSlop={{ top: 16, bottom: 16, left: 12, right: 12 }}
          onPress={ticked(onMore)}
          style={styles.button}
        >
          <Icon icon={Ellipsis} size={24} color={colors.textBase} />
        </Touchable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingBottom: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
  },
  button: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44, borderRadius: 22 },
  titles: { flex: 1 },
  eyebrow: { letterSpacing: 1 },
})
