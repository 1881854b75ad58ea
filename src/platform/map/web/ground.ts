// Patterns for the ground of the built-in map, which make its movement visible: streets and houses in towns, fields in
// the country.

export type GroundColors = { street: string; house: string; park: string; field: string; tree: string }

/** Side of a pattern, in points. Rotated by `TURN`, its grid still repeats without a seam, but is less obvious. */
const SIDE = 320
const TURN = Math.atan(1 / 2)
const CELL = SIDE / Math.sqrt(5)

type Draw = (context: CanvasRenderingContext2D, colors: GroundColors) => void

const drawTown: Draw = (context, colors) => {
  const columns = [0, 32, 67, 106, CELL]
  const rows = [0, 40, 72, 111, CELL]
  columns.slice(1).forEach((right, column) => {
    rows.slice(1).forEach((bottom, row) => {
      const left = columns[column]! + 4
      const top = rows[row]! + 4
      const width = right - left - 4
      const height = bottom - top - 4
      const isPark = (column * 5 + row * 3) % 11 === 7
      context.fillStyle = isPark ? colors.park : colors.house
      if (isPark) {
        context.fillRect(left, top, width, height)
        return
      }
      // Houses stand around a yard.
      const depth = 7 + ((column + row) % 3) * 2
      context.fillRect(left, top, width, depth)
      context.fillRect(left, top + height - depth, width * 0.7, depth)
      context.fillRect(left, top + depth + 3, depth, Math.max(0, height - 2 * depth - 6))
      context.fillRect(left + width - depth, top + depth + 3, depth, Math.max(0, height - 2 * depth - 12))
    })
  })
  context.fillStyle = colors.street
  columns.slice(1).forEach((x, index) => context.fillRect(x - (index ? 1.5 : 2.5), 0, index ? 3 : 5, CELL))
  rows.slice(1).forEach((y, index) => context.fillRect(0, y - (index === 2 ? 2.5 : 1.5), CELL, index === 2 ? 5 : 3))
}

const drawCountry: Draw = (context, colors) => {
  const strips = [
    [0, 0, 58, 66],
    [62, 0, 38, 90],
    [104, 18, 36, 58],
    [0, 72, 28, 68],
    [32, 95, 66, 45],
    [104, 80, 36, 60],
  ] as const
  strips.forEach(([x, y, width, height], index) => {
    context.globalAlpha = 0.35 + (index % 3) * 0.3
    context.fillStyle = colors.field
    context.fillRect(x, y, width, height)
  })
  context.globalAlpha = 1
}

/** A pseudo-random number between 0 and 1, always the same for an index. */
const scatter = (index: number) => (Math.abs(Math.sin(index * 12.9898)) * 43_758.5453) % 1

const drawWood: Draw = (context, colors) => {
  context.fillStyle = colors.tree
  for (let tree = 1; tree <= 45; tree++) {
    context.beginPath()
    context.arc(scatter(tree) * CELL, scatter(tree + 0.5) * CELL, 2.5 + (tree % 4), 0, 2 * Math.PI)
    context.fill()
  }
}

const draws = { town: drawTown, country: drawCountry, wood: drawWood }
type Ground = keyof typeof draws

const PREFIX = 'ground:'

export const groundId = (kind: Ground, colors: GroundColors) => PREFIX + JSON.stringify([kind, colors])

/** The picture of a ground pattern, or null when the id means something else. */
export function drawGround(id: string, pixelRatio: number): ImageData | null {
  if (!id.startsWith(PREFIX)) return null
  const [kind, colors] = JSON.parse(id.slice(PREFIX.length)) as [Ground, GroundColors]
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = SIDE * pixelRatio
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.scale(pixelRatio, pixelRatio)
  context.rotate(TURN)
  for (let column = -1; column <= 3; column++) {
    for (let row = -2; row <= 3; row++) {
      context.save()
      context.translate(column * CELL, row * CELL)
      draws[kind](context, colors)
      context.restore()
    }
  }
  return context.getImageData(0, 0, canvas.width, canvas.height)
}
