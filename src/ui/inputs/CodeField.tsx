import { type Ref, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, TextInput, View } from 'react-native'

import { MAX_COMPACT_FONT_SCALE } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type Theme, withAlpha } from '../theme/tokens'
import { typeIntoBox } from './codeBoxes'
import { useInputLook } from './useInputLook'

export type CodeFieldProps = {
  /** `focus` goes to the first box. */
  ref?: Ref<{ focus: () => void }>
  /** One text per box; `completeCode` joins them once all are filled. */
  boxes: readonly string[]
  onChange: (boxes: string[]) => void
  /** Names the boxes for screen readers and tests: "label 1", "label 2" and so on. */
  label: string
  hasError?: boolean
  autoFocus?: boolean
}

/** Boxes for a one-time code. */
export function CodeField({ ref, boxes, onChange, label, hasError = false, autoFocus }: CodeFieldProps) {
  const { colors } = useTheme()
  const look = useInputLook(colors.accent, MAX_COMPACT_FONT_SCALE)
  const styles = useStyles(createStyles)
  const [focused, setFocused] = useState<number>()
  const inputs = useRef<(TextInput | null)[]>([])
  const focus = (index: number) => inputs.current[index]?.focus()
  useImperativeHandle(ref, () => ({ focus: () => focus(0) }), [])

  const handleType = (index: number, text: string) => {
    const edit = typeIntoBox(boxes, index, text)
    onChange(edit.boxes)
    if (edit.focus !== index) focus(edit.focus)
  }

  return (
    <View style={styles.row}>
      {boxes.map((box, index) => (
        <TextInput
          key={index}
          ref={input => {
            inputs.current[index] = input
          }}
          aria-label={`${label} ${index + 1}`}
          value={box}
          onChangeText={text => handleType(index, text)}
          onKeyPress={event => {
            if (event.nativeEvent.key !== 'Backspace' || box || index === 0) return
            // Otherwise browsers apply the same key press to the newly focused box, and empty it.
            event.preventDefault()
            focus(index - 1)
          }}
          keyboardType="number-pad"
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          maxLength={boxes.length}
          autoFocus={autoFocus && index === 0}
          selectTextOnFocus
          onFocus={() => setFocused(index)}
          onBlur={() => setFocused(undefined)}
          {...look}
          style={[
            styles.box,
            focused === index && styles.focused,
            box !== '' && styles.filled,
            hasError && styles.error,
          ]}
        />
      ))}
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: 'center', gap: space.medium },
    box: {
      width: 60,
      height: 70,
      borderRadius: radius.large,
      borderWidth: 2,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      color: colors.text,
      fontSize: 28,
      fontWeight: '800',
      textAlign: 'center',
      outlineWidth: 0,
      outlineStyle: 'solid',
    },
    focused: { borderColor: colors.textMuted },
    filled: { borderColor: colors.accent, boxShadow: `0px 4px 16px ${withAlpha(colors.accent, 0.28)}` },
    error: { borderColor: '#ef4444', color: '#ef4444', boxShadow: 'none' },
  })
