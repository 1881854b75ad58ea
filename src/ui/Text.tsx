import { createContext, type Ref, useContext, useEffect } from 'react'
import {
  StyleSheet,
  Text as NativeText,
  type TextProps as NativeTextProps,
  type TextStyle,
  useWindowDimensions,
} from 'react-native'

import { announceAlert } from '@/platform/announce'

import { useInitialA11yFocus } from './layers/InitialA11yFocus'
import { useStyles, useTheme } from './theme/ThemeProvider'
import { type AnyColor, textColorOf, type Theme } from './theme/tokens'

export type TextVariant = keyof ReturnType<typeof createStyles>

export type TextProps = NativeTextProps & {
  ref?: Ref<NativeText>
  /** "body" when not given; a text inside a text keeps the look of the outer one. */
  variant?: TextVariant
  color?: AnyColor
  align?: TextStyle['textAlign']
}

const IsInsideText = createContext(false)

/** True in buttons, rows and cards, where the layout limits how far the system font size can enlarge texts. */
export const IsCompactText = createContext(false)

/** Limit of the system's font scale for running text. */
export const MAX_FONT_SCALE = 2
/** Limit for all other texts: titles, labels, single lines, and everything inside of `IsCompactText`. */
export const MAX_COMPACT_FONT_SCALE = 1.35

/** The current font scale of compact texts, for layouts that depend on their height. */
export const useCompactFontScale = () => Math.min(MAX_COMPACT_FONT_SCALE, useWindowDimensions().fontScale)

export function Text({ variant, color, align, style, children, ...rest }: TextProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const isInside = useContext(IsInsideText)
  const isTight = useContext(IsCompactText)
  const base = variant ?? (isInside ? undefined : 'body')
  const isReadInLines = (base === 'body' || base === 'caption') && !rest.numberOfLines && !isTight
  const scale = isReadInLines ? MAX_FONT_SCALE : MAX_COMPACT_FONT_SCALE
  return (
    <NativeText
      ref={useInitialA11yFocus(base === 'title')}
      maxFontSizeMultiplier={isInside ? undefined : scale}
      role={base === 'display' || base === 'title' ? 'heading' : undefined}
      // Android announces live regions, but not texts with the role `alert`.
      accessibilityLiveRegion={rest.role === 'alert' ? 'assertive' : undefined}
      {...rest}
      style={[
        base && styles[base],
        color !== undefined && { color: textColorOf(theme, color) },
        align !== undefined && { textAlign: align },
        style,
      ]}
    >
      {typeof children !== 'string' ? (
        <IsInsideText value>{children}</IsInsideText>
      ) : rest.role === 'alert' ? (
        <Alert text={children} />
      ) : (
        children
      )}
    </NativeText>
  )
}

function Alert({ text }: { text: string }) {
  useEffect(() => announceAlert(text), [text])
  return text
}

const createStyles = ({ colors }: Theme) => {
  const text = (fontSize: number, lineHeight: number, fontWeight: TextStyle['fontWeight'], letterSpacing = 0) => ({
    fontSize,
    lineHeight,
    fontWeight,
    letterSpacing,
    color: colors.text,
  })
  return StyleSheet.create({
    /** The title of a page. */
    display: text(32, 38, '800', -0.9),
    /** The title of a sheet or a large card. */
    title: text(22, 28, '800', -0.5),
    heading: text(17, 22, '700', -0.3),
    price: { ...text(20, 25, '800', -0.5), fontVariant: ['tabular-nums'] },
    body: text(16, 22, '400', -0.1),
    strong: text(16, 22, '600', -0.2),
    label: text(14, 19, '600', -0.1),
    /** Explanations under something. */
    caption: { ...text(13, 18, '400'), color: colors.textMuted },
    /** The small grey title above a group. */
    overline: { ...text(12, 16, '600', 0.5), color: colors.textMuted, textTransform: 'uppercase' },
    badge: text(11, 14, '800', 0.1),
  })
}
