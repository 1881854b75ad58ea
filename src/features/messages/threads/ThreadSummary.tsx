import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type ContactThread } from '@/domain/messages'
import { Pill, Text, useCompactFontScale } from '@/ui'

import { ContactPeerAvatar } from './ContactPeerAvatar'
import { threadPreview, useThreadName } from './threadTexts'

/** Cards need the same height, because dragging derives their places from it. */
export const useCardHeight = () => 26 + Math.round(62 * useCompactFontScale())

/** The other user, and the latest message. */
export function ThreadSummary({ thread }: { thread: ContactThread }) {
  const { t } = useI18n()
  const name = useThreadName(thread)
  const height = 22 * useCompactFontScale()
  return (
    <>
      <ContactPeerAvatar name={name} image={thread.peerImage} />
      <View style={styles.texts}>
        <View style={[styles.title, { height }]}>
          <Text variant="strong" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Pill title={t('contact.list.directBadge')} color="success" />
        </View>
        <Text variant="caption" numberOfLines={2}>
          {threadPreview(thread)}
        </Text>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  // If name and badge don't fit into one line, the badge wraps to a second one, which is hidden.
  title: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'flex-start',
    alignItems: 'center',
    columnGap: 8,
    overflow: 'hidden',
  },
  name: { flexShrink: 1 },
})
