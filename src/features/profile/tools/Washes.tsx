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

/** Stacks gradients in a single SVG, because a view for each would be slower on phones. */
export function Washes({ washes }: { washes: readonly Wash[] }) {
  // In browsers, SVG ids are global to the page.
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
