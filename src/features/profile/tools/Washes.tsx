import { useId } from 'react'
import { StyleSheet } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'

type Point = readonly [x: number, y: number]

/** A gradient over the whole surface. Places are shares of its width and height, from the upper left corner. */
export type Wash = {
  from: Point
  to: Point
  stops: readonly (readonly [offset: number, color: string, opacity?: number])[]
  opacity?: number
}

/** Gradients one above the other in a single drawing: each view of its own would cost a phone more. */
export function Washes({ washes }: { washes: readonly Wash[] }) {
  // Names inside a drawing hold for the whole page in a browser.
  const name = useId()
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill} pointerEvents="none">
      <Defs>
        {washes.map(({ from, to, stops }, index) => (
          <LinearGradient key={index} id={name + index} x1={from[0]} y1={from[1]} x2={to[0]} y2={to[1]}>
            {stops.map(([offset, color, opacity = 1]) => (
              <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
            ))}
          </LinearGradient>
        ))}
      </Defs>
      {washes.map(({ opacity }, index) => (
        <Rect key={index} width="100%" height="100%" fill={`url(#${name}${index})`} opacity={opacity} />
      ))}
    </Svg>
  )
}
