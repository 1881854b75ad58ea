import Eye from 'lucide-react-native/icons/eye'
import EyeOff from 'lucide-react-native/icons/eye-off'
import { type ReactNode, type Ref, useState } from 'react'
import {
  Platform,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native'

import { useI18n } from '@/core/i18n'

import { Icon, type IconGlyph } from '../Icon'
import { IconButton } from '../IconButton'
import { MAX_COMPACT_FONT_SCALE, Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { withHaptic } from '../withHaptic'
import { useInputLook } from './useInputLook'

export type TextFieldProps = Omit<TextInputProps, 'style' | 'secureTextEntry' | 'editable'> & {
  ref?: Ref<TextInput>
  /** Shown above the field. Without it, screen readers use the placeholder. */
  label?: string
  /** Under the field, in red; it colours the frame too. */
  error?: string | null
  /** Shown under the field while there is no error. Not a live region, because it may change with every letter. */
  hint?: string
  /** Colours the frame; "error" the hint, too. */
  status?: 'error' | 'warning' | 'success'
  /** Masked, with a button that shows the text. */
  isSecure?: boolean
  icon?: IconGlyph
  right?: ReactNode
  /** Shows how much of `maxLength` is used. */
  hasCounter?: boolean
  /** For the right side of an `InfoRow`: no frame, text aligned right, `label` only for screen readers. */
  isInline?: boolean
  /** Initial lines of a multiline field. It grows with its text to about twice the height, then scrolls. */
  rows?: number
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

export function TextField({
  label,
  error,
  hint,
  status,
  isSecure = false,
  rows = 4,
  icon,
  right,
  hasCounter = false,
  isInline = false,
  disabled = false,
  style,
  ...input
}: TextFieldProps) {
  const { colors } = useTheme()
  const styles = useStyles(createStyles)
  const [isFocused, setIsFocused] = useState(false)
  const [isRevealed, setIsRevealed] = useState(false)
  const note = error || hint
  const frame = error ? styles.error : status ? styles[status] : isFocused && styles.focused

  return (
    <View style={[isInline && styles.inline, style]}>
      {label !== undefined && !isInline && (
        <Text variant="label" style={styles.label}>
          {label}
        </Text>
      )}
      <View style={[styles.frame, frame, isInline && styles.bare, disabled && styles.disabled]}>
        {icon && <Icon icon={icon} size={20} color={isFocused ? 'accent' : 'textMuted'} />}
        <TextInput
          aria-label={label ?? input.placeholder}
          placeholderTextColor={colors.textMuted}
          {...useInputLook(colors.accent, isInline ? MAX_COMPACT_FONT_SCALE : undefined)}
          {...input}
          onChangeText={text => input.onChangeText?.(isSecure ? text : text.replace(UNSEEN, ' '))}
          // Web only: on phones `numberOfLines` is also the maximum, so the field wouldn't grow.
          numberOfLines={input.multiline && Platform.OS === 'web' ? rows : undefined}
          editable={!disabled}
          secureTextEntry={isSecure && !isRevealed}
          onFocus={event => {
            setIsFocused(true)
            input.onFocus?.(event)
          }}
          onBlur={event => {
            setIsFocused(false)
            input.onBlur?.(event)
          }}
          style={[
            styles.input,
            isInline && styles.atRight,
            input.textAlign && { textAlign: input.textAlign },
            input.multiline && multilineStyle(rows),
          ]}
        />
        {isSecure && <RevealButton isRevealed={isRevealed} onPress={() => setIsRevealed(!isRevealed)} />}
        {right}
      </View>
      {(Boolean(note) || hasCounter) && (
        <View style={styles.footer}>
          <Text
            variant="caption"
            color={error || status === 'error' ? 'danger' : undefined}
            role={error ? 'alert' : undefined}
            style={styles.note}
          >
            {note}
          </Text>
          {hasCounter && (
            <Text variant="caption" numberOfLines={1}>{`${input.value?.length ?? 0}/${input.maxLength}`}</Text>
          )}
        </View>
      )}
    </View>
  )
}

/** Control characters except line breaks, such as tabs: pasted text contains them, but users can't see them. */
const UNSEEN = /[^\P{Cc}\n]/gu

const LINE = 22
const PADDING = 12

const multilineStyle = (rows: number) => ({
  lineHeight: LINE,
  minHeight: rows * LINE + 2 * PADDING,
  maxHeight: Math.max(2 * rows, 5) * LINE + 2 * PADDING,
  textAlignVertical: 'top' as const,
  // Without `field-sizing`, text areas don't grow in browsers.
  ...(Platform.OS === 'web' && { fieldSizing: 'content' }),
})

function RevealButton({ isRevealed, onPress }: { isRevealed: boolean; onPress: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <IconButton
      icon={isRevealed ? EyeOff : Eye}
      label={t(isRevealed ? 'auth.hidePassword' : 'auth.showPassword')}
      size={44}
      color="textMuted"
      style={styles.reveal}
      onPress={withHaptic('selection', onPress)}
    />
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    label: { marginBottom: 6, marginLeft: space.tiny },
    frame: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 52,
      paddingHorizontal: space.large - 2,
      borderRadius: radius.large,
      borderWidth: 1.5,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
    focused: { borderColor: colors.accent },
    error: { borderColor: colors.danger },
    warning: { borderColor: colors.warning },
    success: { borderColor: colors.success },
    disabled: { opacity: 0.5 },
    inline: { flexGrow: 1, flexShrink: 1, flexBasis: 90, minWidth: 60 },
    bare: {
      minHeight: 40,
      gap: 6,
      paddingHorizontal: 0,
      borderRadius: 0,
      borderWidth: 0,
      borderBottomWidth: 1.5,
      backgroundColor: 'transparent',
    },
    atRight: { textAlign: 'right', paddingVertical: 6 },
    input: {
      flex: 1,
      minWidth: 0,
      paddingVertical: PADDING,
      fontSize: 16,
      color: colors.text,
      // The frame shows the focus; browsers would draw a second one.
      outlineWidth: 0,
      outlineStyle: 'solid',
    },
    reveal: { marginHorizontal: -space.medium },
    footer: { flexDirection: 'row', gap: space.small, marginTop: 6, marginHorizontal: space.tiny },
    note: { flex: 1 },
  })
