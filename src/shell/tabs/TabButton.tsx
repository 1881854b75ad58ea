import CircleUser from 'lucide-react-native/icons/circle-user-round'
import Heart from 'lucide-react-native/icons/heart'
import Map from 'lucide-react-native/icons/map'
import MessageCircleMore from 'lucide-react-native/icons/message-circle-more'
import { Platform, Pressable, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'

import { type TextKey, useI18n } from '@/core/i18n'
import { type MainTabParamList } from '@/core/navigation'
import { useProfileTabBadgeStore, useUnreadCount } from '@/data/counters'
import { haptic } from '@/platform/haptics'
import { Icon, type IconGlyph, spring, Text, useTheme } from '@/ui'

type Tab = Exclude<keyof MainTabParamList, 'Dodaj'>

const looks: Record<Tab, { title: TextKey; icon: IconGlyph; size: number }> = {
  Radar: { title: 'tabs.radar', icon: Map, size: 26 },
  Ulubione: { title: 'tabs.favorites', icon: Heart, size: 24 },
  Wiadomości: { title: 'tabs.messages', icon: MessageCircleMore, size: 23 },
  Profil: { title: 'tabs.profile', icon: CircleUser, size: 28 },
}

/** Lets the press animation start before the other tab renders. */
const OTHER_TAB_DELAY_MS = 20

export const tabId = (name: string) => `tab-${name}`

type TabButtonProps = { name: Tab; isOpen: boolean; onPress: () => void }

/** A tab that shrinks and rises a little while pressed. */
export function TabButton({ name, isOpen, onPress }: TabButtonProps) {
  const { t } = useI18n()
  const { colors } = useTheme()
  const badge = badgeOf(useCount(name))
  const scale = useSharedValue(1)
  const lift = useSharedValue(0)
  const content = useAnimatedStyle(() => ({ transform: [{ translateY: -2 * lift.get() }, { scale: scale.get() }] }))
  const move = (isPressed: boolean) => {
    scale.set(withSpring(isPressed ? 0.92 : 1, spring(7, 170)))
    lift.set(withSpring(isPressed ? 1 : 0, spring(8, 140)))
  }

  const { title, icon, size } = looks[name]
  const label = t(title)
  const color = isOpen ? colors.accent : colors.textMuted
  return (
    <Pressable
      id={tabId(name)}
      // VoiceOver doesn't announce the role `tab`.
      role={Platform.OS === 'ios' ? 'button' : 'tab'}
      aria-label={badge === undefined ? label : `${label}, ${badge}`}
      aria-selected={isOpen}
      accessibilityShowsLargeContentViewer
      accessibilityLargeContentTitle={label}
      onPressIn={() => {
        move(true)
        haptic('selection')
      }}
      onPressOut={() => move(false)}
      onPress={() => {
        if (isOpen) onPress()
        else setTimeout(onPress, OTHER_TAB_DELAY_MS)
      }}
      style={styles.button}
    >
      <Animated.View style={[styles.content, content]}>
        <View style={styles.icon}>
          <Icon icon={icon} size={size} color={color} />
          {badge !== undefined && (
            <Text numberOfLines={1} style={styles.badge}>
              {badge}
            </Text>
          )}
        </View>
        <Text color={color} numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      </Animated.View>
    </Pressable>
  )
}

/** Number for the badge of a tab. */
function useCount(name: Tab) {
  const unread = useUnreadCount()
  const pending = useProfileTabBadgeStore(state => state.profilePendingCount)
  return name === 'Wiadomości' ? unread : name === 'Profil' ? pending : 0
}

const badgeOf = (count: number) => (count > 99 ? '99+' : count > 0 ? count : undefined)

const styles = StyleSheet.create({
  button: {
    flex: 1,
    height: 55,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: 2,
    borderRadius: 10,
  },
  content: { minWidth: 56, minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  icon: { width: 31, height: 28, alignItems: 'center', justifyContent: 'center' },
  label: { marginTop: 1, fontSize: 11, lineHeight: 14, fontWeight: '700', letterSpacing: -0.15 },
  badge: {
    position: 'absolute',
    top: -3,
    end: -3,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 9,
    backgroundColor: '#FF3B30',
    color: '#ffffff',
    textAlign: 'center',
    fontSize: 11,
    lineHeight: 14,
    fontWeight: '700',
    overflow: 'hidden',
  },
})
