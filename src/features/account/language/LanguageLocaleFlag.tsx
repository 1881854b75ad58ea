import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { ClipPath, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'

import { useTheme } from '@/ui'

import { flags, globe } from './flagArtwork'

type LanguageLocaleFlagProps = {
  /** A language code; anything else, such as "system", shows a globe. */
  id: string
  /** The height of the flag. */
  size?: number
  active?: boolean
}

/** The small glossy flag that stands for a language. */
export function LanguageLocaleFlag({ id, size = 22, active = true }: LanguageLocaleFlagProps) {
  const { isDark } = useTheme()
  // In browsers, the ids inside an SVG are global to the page.
  const name = useId()
  const flag = id in flags ? flags[id as keyof typeof flags] : undefined
  return (
    <View
      aria-hidden
      style={[styles.frame, { width: size * 1.5 + 4, height: size + 4, opacity: active ? 1 : isDark ? 0.55 : 0.65 }]}
    >
      <Svg width={size * 1.5} height={size} viewBox="0 0 30 20">
        {flag ? (
          <>
            <Defs>
              <ClipPath id={`${name}corners`}>
                <Rect width={30} height={20} rx={5} />
              </ClipPath>
              <LinearGradient id={`${name}gloss`} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor="#ffffff" stopOpacity={0.38} />
                <Stop offset="0.5" stopColor="#ffffff" stopOpacity={0} />
                <Stop offset="1" stopColor="#000000" stopOpacity={0.2} />
              </LinearGradient>
              <LinearGradient id={`${name}rim`} x1="0" y1="0" x2="1" y2="1">
                <Stop offset="0" stopColor="#ffffff" stopOpacity={0.75} />
                <Stop offset="0.5" stopColor="#ffffff" stopOpacity={0.1} />
                <Stop offset="1" stopColor="#ffffff" stopOpacity={0.4} />
              </LinearGradient>
            </Defs>
            <G clipPath={`url(#${name}corners)`}>
              <Rect width={30} height={20} fill="#0b0b0d" />
              {flag}
              <Rect width={30} height={20} fill={`url(#${name}gloss)`} />
              <Path d="M-2 13 13 -2H19L-2 19Z" fill="#ffffff" fillOpacity={0.14} />
            </G>
            <Rect x={0.8} y={0.8} width={28.4} height={18.4} rx={4.2} {...rim} stroke={`url(#${name}rim)`} />
            {/* A white stripe would have no edge on a white tile. */}
            <Rect x={0.25} y={0.25} width={29.5} height={19.5} rx={4.8} {...rim} stroke="rgba(0,0,0,0.22)" />
          </>
        ) : (
          globe
        )}
      </Svg>
    </View>
  )
}

const rim = { fill: 'none', strokeWidth: 0.6 }

const styles = StyleSheet.create({ frame: { alignItems: 'center', justifyContent: 'center' } })
