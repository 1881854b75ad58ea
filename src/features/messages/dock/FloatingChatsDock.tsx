import MessageCircle from 'lucide-react-native/icons/message-circle'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { type ContactThread, sumContactUnread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import {
  CountBadge,
  GlassSurface,
  Icon,
  inertIf,
  TAB_BAR_LIVE_GROOVE_HEIGHT,
  Touchable,
  useTabBarSize,
  useTheme,
} from '@/ui'

import { openThread } from '../threads/openThread'
import { ChatsPopup } from './ChatsPopup'
import { useFloatingChatsStore } from './floatingChats'
import { useFloatingChatsLayoutStore } from './floatingChatsLayout'
import { useFloatingChats } from './useFloatingChats'

/** The recent direct chats, in a bubble over every page. The shell renders it once. */
export function FloatingChatsDock() {
  const chats = useFloatingChats()
  return chats.length > 0 && <Dock chats={chats} />
}

function Dock({ chats }: { chats: readonly ContactThread[] }) {
  const { t } = useI18n()
  const { shadow } = useTheme()
  const tabBar = useTabBarSize()
  const anchor = useFloatingChatsLayoutStore(state => state.anchor)
  const isShown = useFloatingChatsStore(state => !state.dockSuppressed)
  const isOpen = useFloatingChatsStore(state => !state.minimized)
  const { setMinimized } = useFloatingChatsStore.getState()
  const isUnderBar = anchor.mode === 'radarFilter'
  const place = isUnderBar
    ? { top: anchor.top, right: anchor.right, flexDirection: 'column-reverse' as const }
    : // Above the tab bar and its ticker.
      { bottom: tabBar.height + TAB_BAR_LIVE_GROOVE_HEIGHT + 1, right: 16 }

  const progress = useSharedValue(0)
  useEffect(() => progress.set(withSpring(isShown ? 1 : 0, SPRING)), [isShown, progress])
  const way = isUnderBar ? -14 : 18
  const coming = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * way }, { scale: 0.84 + 0.16 * progress.get() }],
  }))
  const badge = useAnimatedStyle(() => ({ transform: [{ scale: 0.6 + 0.4 * progress.get() }] }))

  const press = () => {
    haptic('selection')
    const [only] = chats
    if (!isOpen && only && chats.length === 1) openThread(only)
    else setMinimized(isOpen)
  }
  return (
    <Animated.View
      pointerEvents={isShown ? 'box-none' : 'none'}
      {...inertIf(!isShown)}
      style={[styles.dock, place, coming]}
    >
      {isOpen && isShown && <ChatsPopup chats={chats} isUnderBubble={isUnderBar} />}
      <Touchable
        label={t('contact.floating.title')}
        aria-expanded={isOpen}
        onPress={press}
        style={[styles.bubble, { boxShadow: shadow.floating }]}
      >
        <GlassSurface style={styles.glass}>
          <Icon icon={MessageCircle} size={24} color="#34C759" />
        </GlassSurface>
        <Animated.View style={[styles.badge, badge]}>
          <CountBadge count={sumContactUnread(chats)} max={99} />
        </Animated.View>
      </Touchable>
    </Animated.View>
  )
}

const SPRING = { damping: 22, stiffness: 320, mass: 0.82 }

const styles = StyleSheet.create({
  dock: { position: 'absolute', alignItems: 'flex-end', zIndex: 1 },
  bubble: { width: 52, height: 52, borderRadius: 26 },
  glass: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 26 },
  badge: { position: 'absolute', top: -6, right: -6 },
})
