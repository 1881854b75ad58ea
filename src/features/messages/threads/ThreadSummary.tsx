import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type ContactThread } from '@/domain/messages'
import { Pill, Text, useCompactFontScale } from '@/ui'

import { ContactPeerAvatar } from './ContactPeerAvatar'
import { threadPreview, useThreadName } from './threadTexts'

/** All cards are equally high, so that they can change places. */
export const useCardHeight = () => 26 + Math.round(62 * useCompactFontScale())

/** Who the other side is, and what was written last. */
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
  // The name comes first: where there is no room for both, the label goes to a second line, which isn't seen.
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
