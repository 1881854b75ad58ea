import { type ReactNode } from 'react'
import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg'

const stripes = (...colors: string[]) =>
  colors.map((color, index) => (
    <Rect
      key={color}
      y={(20 / colors.length) * index}
      width={30}
      // Stripes overlap, so that no gap shows between two of them.
      height={20 - (20 / colors.length) * index}
      fill={color}
    />
  ))

const diagonals = 'M0 0 30 20M30 0 0 20'

/** Drawn for a `viewBox` of 30 by 20. */
export const flags: Record<'pl' | 'en' | 'ru', ReactNode> = {
  pl: stripes('#ffffff', '#DC143C'),
  ru: stripes('#ffffff', '#0039A6', '#D52B1E'),
  en: (
    <G fill="none">
      <Rect width={30} height={20} fill="#012169" />
      <Path d={diagonals} stroke="#ffffff" strokeWidth={4} />
      <Path d="M0 0 15 10M30 20 15 10M30 0 15 10M0 20 15 10" stroke="#C8102E" strokeWidth={1.4} />
      <Path d="M15 0V20M0 10H30" stroke="#ffffff" strokeWidth={6.6} />
      <Path d="M15 0V20M0 10H30" stroke="#C8102E" strokeWidth={4} />
    </G>
  ),
}

export const globe = (
  <G fill="none" strokeWidth={1}>
    <Circle cx={15} cy={10} r={8} fill="#0b1f33" stroke="#64D2FF" />
    <Path d="M7 10H23" stroke="#64D2FF" strokeOpacity={0.7} />
    <Ellipse cx={15} cy={10} rx={3.4} ry={8} stroke="#64D2FF" strokeOpacity={0.7} />
    <Path d="M8.6 6.4Q11.4 8.4 13.2 5.6" stroke="#34C759" strokeWidth={1.8} strokeLinecap="round" />
    <Path d="M16.6 14.2Q19 11.4 21.4 13.4" stroke="#34C759" strokeWidth={1.8} strokeLinecap="round" />
    <Circle cx={12} cy={5.6} r={0.9} fill="#ffffff" fillOpacity={0.8} />
  </G>
)
