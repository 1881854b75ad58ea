import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, Line, Pattern, Rect } from 'react-native-svg'

import { useTheme } from '@/ui'

import { type Wash, Washes } from './Washes'

/** Brushed metal behind the content of a card, which clips it to its rounded corners. */
export function TitaniumPlate() {
  const { isDark } = useTheme()
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none" aria-hidden>
      {isDark ? (
        <>
          <View style={[StyleSheet.absoluteFill, styles.darkGround]} />
          <Strokes textures={darkTextures} />
          <Washes washes={darkSheen} />
        </>
      ) : (
        <>
          <Washes washes={lightGround} />
          <Strokes textures={lightTextures} />
          <Washes washes={lightGloss} />
        </>
      )}
      <View style={[StyleSheet.absoluteFill, styles.bevel, isDark ? styles.darkBevel : styles.lightBevel]} />
    </View>
  )
}

/** Hairlines in a small tile that repeats over the whole plate. */
type Texture = {
  tile: number
  turn: number
  opacity: number
  lines: readonly { at: number; width: number; color: string; isLevel?: boolean }[]
}

function Strokes({ textures }: { textures: readonly Texture[] }) {
  const name = useId()
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Defs>
        {textures.map(({ tile, turn, lines }, index) => (
          <Pattern
            key={index}
            id={name + index}
            width={tile}
            height={tile}
            patternUnits="userSpaceOnUse"
            patternTransform={`rotate(${turn})`}
          >
            {lines.map(({ at, width, color, isLevel }) => (
              <Line
                key={at}
                {...(isLevel ? { x1: 0, y1: at, x2: tile, y2: at } : { x1: at, y1: 0, x2: at, y2: tile })}
                stroke={color}
                strokeWidth={width}
              />
            ))}
          </Pattern>
        ))}
      </Defs>
      {textures.map(({ opacity }, index) => (
        <Rect key={index} width="100%" height="100%" fill={`url(#${name}${index})`} opacity={opacity} />
      ))}
    </Svg>
  )
}

const lightTextures: Texture[] = [
  {
    tile: 5,
    turn: 16,
    opacity: 0.82,
    lines: [
      { at: 0.35, width: 0.7, color: 'rgba(60,70,84,0.16)' },
      { at: 1.6, width: 0.35, color: 'rgba(90,100,114,0.14)' },
      { at: 3.2, width: 0.45, color: 'rgba(255,255,255,0.5)' },
    ],
  },
  { tile: 3, turn: 16, opacity: 0.42, lines: [{ at: 1, width: 0.25, color: 'rgba(255,255,255,0.6)' }] },
  {
    tile: 18,
    turn: 0,
    opacity: 0.3,
    lines: [
      { at: 9, width: 0.3, color: 'rgba(60,70,84,0.2)', isLevel: true },
      { at: 9.01, width: 0.3, color: 'rgba(255,255,255,0.4)' },
    ],
  },
]

const darkTextures: Texture[] = [
  {
    tile: 5,
    turn: 16,
    opacity: 0.55,
    lines: [
      { at: 0.35, width: 0.65, color: 'rgba(0,0,0,0.4)' },
      { at: 2.5, width: 0.35, color: 'rgba(255,255,255,0.09)' },
    ],
  },
]

const WHITE = '#ffffff'

const lightGround: Wash[] = [
  {
    from: [0, 0],
    to: [1, 1],
    stops: [
      [0, '#A8B2C0'],
      [0.24, '#DDE3EA'],
      [0.46, '#F4F7FA'],
      [0.74, '#B4BECA'],
      [1, '#E4E9EF'],
    ],
  },
  {
    from: [0.1, 0],
    to: [0.8, 1],
    stops: [
      [0, '#8FA3BC', 0.5],
      [0.35, '#DCE6F2', 0.3],
      [0.7, '#9FB0C6', 0.4],
      [1, '#E6EDF6', 0.3],
    ],
    opacity: 0.38,
  },
]

const lightGloss: Wash[] = [
  {
    from: [0, 0],
    to: [0.92, 0.82],
    stops: [
      [0, WHITE, 0.62],
      [0.18, '#FFFDF8', 0.3],
      [0.4, '#F2F7FF', 0.12],
      [0.7, WHITE, 0],
    ],
  },
  {
    from: [0.02, 0.1],
    to: [0.98, 0.38],
    stops: [
      [0.2, WHITE, 0],
      [0.45, WHITE, 0.34],
      [0.6, WHITE, 0.08],
      [0.8, WHITE, 0],
    ],
    opacity: 0.95,
  },
  {
    from: [0, 0.35],
    to: [0, 1],
    stops: [
      [0, '#1E2632', 0],
      [1, '#1E2632', 0.14],
    ],
  },
]

const darkSheen: Wash[] = [
  {
    from: [0, 0],
    to: [1, 0],
    stops: [
      [0, WHITE, 0.08],
      [0.5, WHITE, 0.01],
      [1, WHITE, 0.07],
    ],
    opacity: 0.55,
  },
]

const styles = StyleSheet.create({
  darkGround: { backgroundColor: '#1C2129' },
  bevel: { borderWidth: 1, borderRadius: 20 },
  lightBevel: {
    borderTopColor: 'rgba(255,255,255,0.95)',
    borderLeftColor: 'rgba(255,255,255,0.8)',
    borderBottomColor: 'rgba(70,82,98,0.35)',
    borderRightColor: 'rgba(70,82,98,0.25)',
  },
  darkBevel: {
    borderTopColor: 'rgba(255,255,255,0.14)',
    borderLeftColor: 'rgba(255,255,255,0.09)',
    borderBottomColor: 'rgba(0,0,0,0.4)',
    borderRightColor: 'rgba(0,0,0,0.3)',
  },
})
