import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, type Paint, placed, tint } from './canvas'

export const WALLS = [
  '#ecdfce',
  '#dfe5e8',
  '#f1e8da',
  '#cdbba6',
  '#e8cdb3',
  '#f5f1ea',
  '#bccac7',
  '#dda88c',
  '#e9c98f',
] as const
export const ROOFS = ['#8c4a3a', '#5b5f68', '#a3573f', '#3f4a56', '#7a5a48'] as const
const LEAVES = ['#5d8f57', '#4d7f5a', '#78a35c', '#8aa84f', '#6b9a6d', '#c79a4b'] as const
const FIR: Paint = ['#5b8f70', '#34654d']
const GLASS: Paint = ['#a9cfe2', '#5f8aa6']
const LAMPLIGHT: Paint = ['#fff0bf', '#f2bf62']

interface Hour {
  sky: Paint
  light: readonly [colour: string, share: number]
  /** The share of windows with a lamp on. */
  lamps: number
}

const HOURS: readonly Hour[] = [
  { sky: ['#6fb1e8', '#e6f4fc'], light: ['#ffffff', 0], lamps: 0.06 },
  { sky: ['#8ac1e6', '#fdf3e0'], light: ['#fff3d6', 0.08], lamps: 0.06 },
  { sky: ['#6a9fd6', '#f6dfc8'], light: ['#ffd9a8', 0.12], lamps: 0.15 },
  { sky: ['#eda67f', '#fdeccb'], light: ['#ff9c5e', 0.16], lamps: 0.3 },
  { sky: ['#26315f', '#e79a7c'], light: ['#27305f', 0.42], lamps: 0.6 },
]

export const DAYTIME = HOURS.slice(0, 4)

/** Draws the sky and sets its light for everything after it. Returns the share of lit windows. */
export function sky(canvas: Canvas, dice: SeededRandom, hours = HOURS): number {
  const { sky: paint, light, lamps } = dice.pick(hours)
  const isDusk = lamps > 0.5
  canvas.rectangle(0, 0, canvas.width, canvas.height * 0.9, paint)
  const x = dice.between(70, 570)
  canvas.ellipse(x, 74, isDusk ? 34 : 62, isDusk ? 34 : 62, '#fff8e0', isDusk ? 0.12 : 0.3)
  canvas.ellipse(x, 74, isDusk ? 15 : 32, isDusk ? 15 : 32, '#fffbea', 0.92)
  for (let count = dice.whole(2, 4); count > 0; count--) {
    const [left, top, size] = [dice.between(-20, 600), dice.between(34, 150), dice.between(0.6, 1.3)]
    const opacity = isDusk ? 0.14 : 0.6
    canvas.panel(left - 54 * size, top, 118 * size, 15 * size, 7 * size, '#ffffff', opacity)
    canvas.mound(left - 12 * size, top + 4 * size, 27 * size, 21 * size, '#ffffff', opacity)
    canvas.mound(left + 24 * size, top + 4 * size, 18 * size, 13 * size, '#ffffff', opacity)
  }
  canvas.shineOn(...light)
  return lamps
}

/** A window pane, sometimes lit. */
export function pane(
  canvas: Canvas,
  dice: SeededRandom,
  lamps: number,
  x: number,
  y: number,
  width: number,
  height: number,
) {
  if (dice.chance(lamps)) return canvas.glowing(() => canvas.rectangle(x, y, width, height, LAMPLIGHT))
  canvas.rectangle(x, y, width, height, GLASS)
  const slant = Math.min(width, height) * 0.6
  canvas.polygon([x + width, y, x + width, y + slant, x + width - slant, y], '#ffffff', 0.2)
}

export function tree(canvas: Canvas, dice: SeededRandom, x: number, ground: number, size: number): void {
  const leaves = dice.pick(LEAVES)
  canvas.ellipse(x, ground, size * 0.3, size * 0.035, '#24352a', 0.22)
  canvas.polygon(placed(x, ground, [-0.05, 0, -0.03, -0.5, 0.03, -0.5, 0.05, 0], size), '#7a5c43')
  if (dice.chance(0.25)) {
    for (const tier of [1, 0.8, 0.55])
      canvas.polygon(placed(x, ground - size * (1.2 - tier), [0, -0.48, 0.3, 0, -0.3, 0], size * tier), FIR)
    return
  }
  canvas.ellipse(x + size * 0.14, ground - size * 0.62, size * 0.2, size * 0.22, tint(leaves, -0.14))
  canvas.ellipse(x - size * 0.15, ground - size * 0.6, size * 0.2, size * 0.21, tint(leaves, -0.06))
  canvas.ellipse(x, ground - size * 0.78, size * 0.26, size * 0.28, [tint(leaves, 0.2), leaves])
  canvas.ellipse(x - size * 0.09, ground - size * 0.87, size * 0.1, size * 0.1, tint(leaves, 0.4), 0.45)
}

export function bushes(canvas: Canvas, dice: SeededRandom, from: number, to: number, ground: number): void {
  for (let x = from; x < to; x += dice.between(16, 34)) {
    const leaves = dice.pick(LEAVES.slice(0, 5))
    canvas.mound(x, ground, dice.between(16, 26), dice.between(14, 26), [tint(leaves, 0.2), tint(leaves, -0.15)])
  }
}

export function hills(canvas: Canvas, dice: SeededRandom, y: number, colour: string, height = 16): void {
  const phase = dice.between(0, 6)
  const ridge = Array.from({ length: 33 }, (_, step) => {
    const x = (step * canvas.width) / 32
    return [x, y + height * Math.sin(x / 95 + phase) + height * 0.55 * Math.sin(x / 41 + phase * 2)]
  })
  canvas.polygon([...ridge.flat(), canvas.width, canvas.height, 0, canvas.height], [colour, tint(colour, -0.15)])
}

/** The far side of the town, pale in the distance. */
export function skyline(canvas: Canvas, dice: SeededRandom, ground: number): void {
  for (let x = -20; x < canvas.width; x += dice.whole(44, 90)) {
    const height = dice.between(90, 230)
    canvas.rectangle(x, ground - height, dice.between(44, 90), height, ['#a9bccd', '#c9d5de'], 0.5)
  }
}

export function street(canvas: Canvas, ground: number): void {
  canvas.rectangle(0, ground, canvas.width, 16, ['#d8d4cc', '#bdb9b1'])
  canvas.rectangle(0, ground + 16, canvas.width, canvas.height, ['#82868e', '#6d7179'])
  for (let x = 20; x < canvas.width; x += 90) canvas.rectangle(x, ground + 46, 46, 4, '#e9e6df', 0.75)
}

export function lawn(canvas: Canvas, ground: number): void {
  canvas.rectangle(0, ground, canvas.width, canvas.height, ['#9cc07a', '#648f50'])
}
