import Paperclip from 'lucide-react-native/icons/paperclip'
import X from 'lucide-react-native/icons/x'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { sumFileBytes } from '@/data/deals'
import { chatColors, ChatInput, Icon, IconButton, LoopingView, Spinner, Text } from '@/ui'

import { dropFile, pickFile, sendDraft, setDraft, useComposer, usePicking } from './composer'
import { useRoom } from './dealRoom'

const colors = chatColors.dark

/** A component of its own, so that typing doesn't re-render the messages. */
export function DealChatInputBar() {
  const { t } = useI18n()
  const { dealId, offerId, messages } = useRoom()
  const { draft, file, isSending } = useComposer(dealId)
  const { isPicking } = usePicking()
  return (
    <ChatInput
      value={draft}
      onChange={text => setDraft(dealId, text)}
      onSend={() => void sendDraft(dealId, offerId)}
      isSending={isSending}
      hasMore={file !== null}
      placeholder={t('dealroom.chat.messagePlaceholder')}
      left={
        <View>
          <IconButton
            icon={Paperclip}
            label={t('dealroom.chat.attachA11y')}
            size={40}
            color={isPicking ? 'transparent' : file ? colors.primary : colors.textMuted}
            disabled={isSending || isPicking}
            onPress={() => void pickFile(dealId, sumFileBytes(messages))}
          />
          {isPicking && (
            <View style={styles.picking}>
              <Spinner color={colors.primary} />
            </View>
          )}
        </View>
      }
      above={file && <WaitingFile name={file.name} isSending={isSending} onRemove={() => dropFile(dealId)} />}
    />
  )
}

type WaitingFileProps = { name: string; isSending: boolean; onRemove: () => void }

function WaitingFile({ name, isSending, onRemove }: WaitingFileProps) {
  const { t } = useI18n()
  return (
    <LoopingView motion={isSending && pulse} style={styles.pill}>
      <Icon icon={Paperclip} size={16} color={colors.primary} />
      <Text variant="label" color={colors.textBase} numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {isSending ? (
        <View style={styles.spinner}>
          <Spinner color={colors.primary} />
        </View>
      ) : (
        <IconButton icon={X} label={t('dealroom.chat.removeFileA11y')} size={32} onPress={onRemove} />
      )}
    </LoopingView>
  )
}

const pulse = {
  animationName: {
    from: { opacity: 0.8, transform: [{ scale: 0.995 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 600,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const

const styles = StyleSheet.create({
  picking: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingLeft: 12,
    paddingRight: 4,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.surfaceElevated,
  },
  name: { flex: 1 },
  spinner: { width: 32, alignItems: 'center' },
})
