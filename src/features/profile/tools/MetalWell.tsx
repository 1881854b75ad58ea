import { type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useTheme } from '@/ui'

import { type Wash, Washes } from './Washes'

type MetalWellProps = { radius?: number; style?: StyleProp<ViewStyle>; children: ReactNode }

/** A hollow in the titanium plate. */
export function MetalWell({ radius = 14, style, children }: MetalWellProps) {
  const { isDark } = useTheme()
  return (
    <View style={[styles.well, { borderRadius: radius }]}>
      <Washes washes={isDark ? darkWashes : lightWashes} />
      <View style={style}>{children}</View>
      <View
        pointerEvents="none"
        style={[
          StyleSheet.absoluteFill,
          styles.bevel,
          isDark ? styles.darkBevel : styles.lightBevel,
          { borderRadius: radius },
        ]}
      />
    </View>
  )
}

const ICON_WELL = 40

export const MetalIconWell = ({ children }: { children: ReactNode }) => (
  <MetalWell radius={12} style={styles.iconWell}>
    {children}
  </MetalWell>
)

const BLACK = '#000000'
const WHITE = '#ffffff'

const shade = (from: Wash['from'], to: Wash['to'], color: string, alpha: number, opacity?: number): Wash => ({
  from,
  to,
  stops: [
    [0, color, alpha],
    [1, color, 0],
  ],
  opacity,
})

/** `light` is the strength of everything that shines. */
const makeWashes = (floor: readonly [string, string, string], light: number): Wash[] => [
  { from: [0, 0], to: [0, 1], stops: floor.map((color, index) => [index / 2, color] as const) },
  // The edges: the upper and the left one are in the shade.
  shade([0, 0], [0, 0.48], BLACK, 0.2),
  shade([0, 0], [0.32, 0], BLACK, 0.1),
  shade([0, 1], [0, 0.62], WHITE, light * 0.5),
  shade([1, 0], [0.74, 0], WHITE, light * 0.35),
  shade([0, 1], [0, 0.35], BLACK, 0.08, 0.88),
  shade([0.1, 0], [0.62, 0.52], WHITE, light * 0.45, 0.82),
  {
    from: [0.04, 0.68],
    to: [0.96, 0.84],
    stops: [
      [0, WHITE, 0],
      [0.42, WHITE, light * 0.6],
      [0.58, WHITE, light * 0.2],
      [1, WHITE, 0],
    ],
    opacity: 0.92,
  },
  shade([0, 1], [0, 0.74], WHITE, light * 0.4, 0.78),
]

const darkWashes = makeWashes(['#171B22', '#1A1F27', '#161A21'], 0.1)
const lightWashes = makeWashes(['#8E98A6', '#A3ADB9', '#949EAC'], 0.75)

const styles = StyleSheet.create({
  well: { overflow: 'hidden', boxShadow: '0px 1px 1.5px rgba(0,0,0,0.45)' },
  iconWell: { width: ICON_WELL, height: ICON_WELL, alignItems: 'center', justifyContent: 'center' },
  bevel: {
    borderWidth: 1.5,
    borderTopColor: 'rgba(0,0,0,0.38)',
    borderLeftColor: 'rgba(0,0,0,0.22)',
  },
  darkBevel: { borderBottomColor: 'rgba(255,255,255,0.12)', borderRightColor: 'rgba(255,255,255,0.07)' },
  lightBevel: { borderBottomColor: 'rgba(255,255,255,0.75)', borderRightColor: 'rgba(255,255,255,0.45)' },
})
