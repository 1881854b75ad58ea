import Send from 'lucide-react-native/icons/send-horizontal'
import { createContext, type ReactNode, useContext, useRef } from 'react'
import { Platform, StyleSheet, TextInput, type TextInputKeyPressEvent, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useKeyboard } from '@/platform/keyboard'

import { GlassSurface } from '../GlassSurface'
import { Icon } from '../Icon'
import { useInputLook } from '../inputs/useInputLook'
import { useInsets } from '../layers/useInsets'
import { useColumnEdge } from '../page/useColumnEdge'
import { Spinner } from '../Spinner'
import { Touchable } from '../Touchable'
import { useChatColors } from './chatColors'

/** Called when the field gets the focus. */
export const ChatFocusContext = createContext<(() => void) | undefined>(undefined)

export type ChatInputProps = {
  value: string
  onChange: (text: string) => void
  /** Called when there is something to send and nothing is being sent. */
  onSend: () => void
  isSending?: boolean
  /** Whether a file is attached, which can be sent without text. */
  hasMore?: boolean
  placeholder: string
  /** Limit of the service; the field accepts no more. */
  maxLength?: number
  /** Before the field: a button that attaches a file. */
  left?: ReactNode
  /** Above the field: the attached file. */
  above?: ReactNode
}

/** The field at the foot of a chat. It grows with its text; the return key sends. */
export function ChatInput(props: ChatInputProps) {
  const { value, onChange, onSend, isSending = false, hasMore = false, placeholder, maxLength, left, above } = props
  const { t } = useI18n()
  const colors = useChatColors()
  const insets = useInsets()
  const keyboard = useKeyboard()
  const onFocus = useContext(ChatFocusContext)
  const canSend = !isSending && (hasMore || value.trim() !== '')
  const sent = useRef({ text: '', time: 0 })
  const send = () => {
    if (!canSend) return
    sent.current = { text: value, time: Date.now() }
    onSend()
  }

  const change = (text: string) => {
    // iOS autocorrects the last word while it is being sent, and puts it back into the emptied field.
    const isLate = Platform.OS === 'ios' && value === '' && Date.now() - sent.current.time < LATE_MS
    if (!isLate || !isCorrected(sent.current.text, text)) onChange(text)
  }

  // In browsers, Enter would insert a line break.
  const sendByReturn = (event: TextInputKeyPressEvent) => {
    const { key, shiftKey, isComposing } = event.nativeEvent as unknown as KeyboardEvent
    if (key !== 'Enter' || shiftKey || isComposing) return
    event.preventDefault()
    send()
  }
  return (
    <GlassSurface
      tint={colors.inputBarBg}
      style={[
        styles.bar,
        {
          paddingHorizontal: useColumnEdge(12),
          borderColor: colors.border,
          paddingBottom: keyboard.isShown ? 8 : Math.max(insets.bottom, 8),
        },
      ]}
    >
      {above}
      <View style={styles.row}>
        {left}
        <TextInput
          aria-label={placeholder}
          placeholder={placeholder}
          placeholderTextColor={colors.textMuted}
          {...useInputLook(colors.primary)}
          value={value}
          maxLength={maxLength}
          onChangeText={change}
          onFocus={onFocus}
          multiline
          returnKeyType="send"
          submitBehavior="submit"
          onSubmitEditing={send}
          onKeyPress={Platform.OS === 'web' ? sendByReturn : undefined}
          style={[
            styles.field,
            Platform.OS === 'web' && (value ? growing : oneLine),
            { color: colors.textBase, backgroundColor: colors.surfaceElevated, borderColor: colors.border },
          ]}
        />
        <Touchable
          label={t('common.chat.send')}
          aria-busy={isSending}
          disabled={!canSend}
          onPress={send}
          hitSlop={2}
          style={[styles.send, { backgroundColor: canSend || isSending ? colors.primary : colors.backPressed }]}
        >
          {isSending ? (
            <Spinner color="#FFFFFF" />
          ) : (
            <Icon icon={Send} size={19} color={canSend ? '#FFFFFF' : colors.sendIconIdle} />
          )}
        </Touchable>
      </View>
    </GlassSurface>
  )
}

const LATE_MS = 300

const lastWord = (text: string) => text.trim().split(/\s/).at(-1)!.toLowerCase()

/** Autocorrection inserts a whole word with the same first letter; typing adds one letter at a time. */
const isCorrected = (sent: string, text: string) => text.length > 1 && lastWord(text)[0] === lastWord(sent)[0]

// Without `field-sizing`, text areas don't grow in browsers. With it, a long placeholder would enlarge the empty field.
const growing = { fieldSizing: 'content' } as object
const oneLine = { height: 40, whiteSpace: 'nowrap', overflow: 'hidden' } as object

const styles = StyleSheet.create({
  bar: { gap: 8, paddingTop: 8, borderWidth: 0, borderTopWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 40,
    maxHeight: 120,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 20,
    borderWidth: 1,
    fontSize: 16,
    lineHeight: 20,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  send: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
})
