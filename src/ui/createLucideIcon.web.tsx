import { type ComponentProps, type CSSProperties, type ElementType } from 'react'
import { StyleSheet } from 'react-native'

import { type IconGlyph } from './Icon'

type Drawing = { size: number; node: [shape: ElementType, look: Record<string, string>][] }

/** Replaces the icon factory of the icon package on the web: an icon is a plain `<svg>`, not a component per line. */
export default function createLucideIcon({ size: room, node }: Drawing) {
  return function Glyph({ size, color, fill, strokeWidth, style }: ComponentProps<IconGlyph>) {
    return (
      <svg
        aria-hidden
        width={size}
        height={size}
        viewBox={`0 0 ${room} ${room}`}
        fill={fill}
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
        style={StyleSheet.flatten(style) as CSSProperties}
      >
        {node.map(([Shape, { key, ...look }]) => (
          <Shape key={key} {...look} />
        ))}
      </svg>
    )
  }
}
