import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import Ellipsis from 'lucide-react-native/icons/ellipsis'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { Icon } from '../Icon'
import { useInsets } from '../layers/useInsets'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { Touchable } from '../Touchable'
import { useChatColors } from './chatColors'

export type ChatHeaderProps = {
  /** Small, above the title. */
  overline?: string
  /** The other person, or the subject of the chat. */
  title: string
  onBack: () => void
  /** Opens a menu. */
  more?: { label: string; onPress: () => void }
}

/** Above a `ChatView`. */
export function ChatHeader({ overline, title, onBack, more }: ChatHeaderProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const colors = useChatColors()
  const ground = isDark ? undefined : { backgroundColor: colors.surface, boxShadow: colors.shadow }
  return (
    <View style={[styles.header, { paddingTop: useInsets().top + 8, borderColor: colors.border }, ground]}>
      <Touchable
        label={t('common.back')}
        hitSlop={16}
        onPress={onBack}
        style={[styles.button, { backgroundColor: colors.backPressed }]}
      >
        <Icon icon={ChevronLeft} size={24} color={colors.textBase} />
      </Touchable>
      <View style={styles.titles}>
        {overline !== undefined && (
          <Text variant="badge" color={colors.primary}>
            {overline}
          </Text>
        )}
        <Text variant="heading" role="heading" color={colors.textBase} numberOfLines={1}>
          {title}
        </Text>
      </View>
      {more ? (
        <Touchable {...more} hitSlop={{ top: 16, bottom: 16, left: 12, right: 12 }} style={styles.button}>
          <Icon icon={Ellipsis} size={24} color={colors.textBase} />
        </Touchable>
      ) : (
        <View style={styles.button} />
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
    zIndex: 1,
  },
  button: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44, borderRadius: 22 },
  titles: { flex: 1, alignItems: 'center' },
})
