/*
 * Draws the bar above a chat: a back button, a small label with the peer's name below it, and an
 * empty view that balances the button. The colours follow the theme, and the top padding adds 8 to
 * the safe area, so an inset of 47 gives 55.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { chatColors, Icon, Text, Touchable, useInsets, useTheme } from '@/ui'

type ChatHeaderProps = { name: string; onBack: () => void }

export function ChatHeader({ name, onBack }: ChatHeaderProps) {
  const { t } = useI18n()
  const { mode, isDark } = useTheme()
  const colors = chatColors[mode]
  // In dark mode the bar has no ground or shadow of its own, and just the hairline border sets it
  // off.
  const ground = isDark ? undefined : { backgroundColor: colors.surface, boxShadow: colors.shadow }
  return (
    <View style={[styles.header, { paddingTop: useInsets().top + 8, borderColor: colors.border }, ground]}>
      <Touchable
        label={t('common.back')}
        hitSlop={16}
        onPress={onBack}
        style={[styles.back, { backgroundColor: colors.backPressed }]}
      >
        <Icon icon={ChevronLeft} size={24} color={colors.textBase} />
      </Touchable>
      <View style={styles.titles}>
        <Text variant="badge" color={colors.primary}>
          {t('contact.chat.eyebrow')}
        </Text>
        <Text variant="heading" role="heading" color={colors.textBase} numberOfLines={1}>
          {name}
        </Text>
      </View>
      <View style={styles.back} />
    </View>
  )
}

/**
 * The empty view on the right shares the style back: its 44 points equal the button's, which keeps
 * the titles in the middle. A new width has to apply to both.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingBottom: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    zIndex: 1,
  },
  back: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44, borderRadius: 22 },
  titles: { flex: 1, alignItems: 'center' },
})
