/*
 * Draws the steps of a negotiation as a timeline, with a dot for each entry and a line towards the
 * next one. It knows nothing of prices or dates: the caller passes `describe` for the step, and
 * the sender's name is put in front of it here.
 */
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type DealEventEntry, formatDealDate } from '@/domain/deals'
import { chatColors, Text } from '@/ui'

import { describeSender, useRoom } from '../chat/dealRoom'

type HistoryRowsProps = {
  /** The oldest first. */
  entries: readonly DealEventEntry[]
  /** Returns the sender's step as text: "— kontroferta: 450 000 PLN". */
  describe: (entry: DealEventEntry) => string
}

/** History of proposals and answers. */
export function HistoryRows({ entries, describe }: HistoryRowsProps) {
  const { t } = useI18n()
  const room = useRoom()
  // The sender's own note goes before the mark for an old proposal. An empty note counts as none,
  // and an empty result leaves out the quoted line.
  const noteOf = ({ event }: DealEventEntry) => event.note || (event.isOld ? t('dealroom.chat.oldProposal') : '')
  return (
    <View>
      {entries.map((entry, index) => (
        <View key={entry.key} style={styles.row}>
          <View style={styles.rail}>
            <View style={styles.dot} />
            {index < entries.length - 1 && <View style={styles.line} />}
          </View>
          <View style={styles.texts}>
            <Text variant="label" style={styles.main}>{`${describeSender(entry, room)} ${describe(entry)}`}</Text>
            {noteOf(entry) !== '' && (
              <Text variant="caption" style={styles.note}>
                {`„${noteOf(entry)}”`}
              </Text>
            )}
            <Text variant="caption" numberOfLines={1} color={chatColors.dark.textMuted}>
              {formatDealDate(entry.createdAt || null, 'dayAndTime')}
            </Text>
          </View>
        </View>
      ))}
    </View>
  )
}

/**
 * `line` grows to fill the rail, which is as tall as the texts beside it, so a long note lengthens
 * the line too.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  rail: { alignItems: 'center', paddingTop: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: chatColors.dark.primary },
  line: { flexGrow: 1, width: 1.5, minHeight: 18, backgroundColor: 'rgba(255,255,255,0.16)' },
  texts: { flex: 1, paddingBottom: 12 },
  main: { fontSize: 13 },
  note: { fontStyle: 'italic' },
})
