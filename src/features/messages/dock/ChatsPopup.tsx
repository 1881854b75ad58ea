import X from 'lucide-react-native/icons/x'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { type ContactThread } from '@/domain/messages'
import {
  CountBadge,
  GlassSurface,
  IconButton,
  PressGuard,
  Text,
  type Theme,
  Touchable,
  useBackHandler,
  useStyles,
  withHaptic,
} from '@/ui'

import { ContactPeerAvatar } from '../threads/ContactPeerAvatar'
import { openThread } from '../threads/openThread'
import { threadPreview, useThreadName } from '../threads/threadTexts'
import { useFloatingChatsStore } from './floatingChats'

type ChatsPopupProps = { chats: readonly ContactThread[]; isUnderBubble: boolean }

/** The list of chats in the dock. */
export function ChatsPopup({ chats, isUnderBubble }: ChatsPopupProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const progress = useSharedValue(0)
  useEffect(() => progress.set(withSpring(1, { damping: 24, stiffness: 340, mass: 0.78 })), [progress])
  const way = isUnderBubble ? -8 : 10
  const coming = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * way }, { scale: 0.92 + 0.08 * progress.get() }],
  }))
  const close = withHaptic('selection', () => useFloatingChatsStore.getState().setMinimized(true))
  useBackHandler(close)
  return (
    <Animated.View style={[styles.popup, isUnderBubble ? styles.under : styles.over, coming]}>
      <GlassSurface style={styles.glass} intensity={90} tint="surface">
        <View style={styles.header}>
          <Text variant="strong" style={styles.rest}>
            {t('contact.floating.title')}
          </Text>
          <IconButton icon={X} label={t('common.close')} size={30} kind="quiet" onPress={close} />
        </View>
        <PressGuard rows={chats} keyOf={({ id }) => String(id)}>
          {chats.map(chat => (
            <Row key={chat.id} chat={chat} />
          ))}
        </PressGuard>
      </GlassSurface>
    </Animated.View>
  )
}

function Row({ chat }: { chat: ContactThread }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const name = useThreadName(chat)
  const remove = withHaptic('selection', () => useFloatingChatsStore.getState().removeThread(chat.id))
  return (
    <View style={styles.row}>
      <Touchable onPress={() => openThread(chat)} style={styles.chat}>
        <ContactPeerAvatar name={name} image={chat.peerImage} size={34} />
        <View style={styles.rest}>
          <Text variant="label" numberOfLines={1}>
            {name}
          </Text>
          <Text variant="caption" numberOfLines={1}>
            {threadPreview(chat)}
          </Text>
        </View>
        <CountBadge count={chat.unread} max={9} />
      </Touchable>
      <IconButton
        icon={X}
        label={t('contact.floating.remove', { name })}
        size={26}
        color="textMuted"
        onPress={remove}
      />
    </View>
  )
}

const createStyles = ({ space, radius, shadow }: Theme) =>
  StyleSheet.create({
    popup: { width: 288, borderRadius: radius.huge, boxShadow: shadow.floating },
    over: { marginBottom: 12 },
    under: { marginTop: 10 },
    glass: { padding: space.medium, gap: space.small, borderRadius: radius.huge },
    header: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.tiny },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
    chat: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 4 },
    rest: { flex: 1 },
  })
