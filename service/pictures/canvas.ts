/*
 * Rasterises filled shapes into an RGB buffer and encodes it as PNG. Rectangles, panels, ellipses,
 * mounds and lines are all turned into outlines for `polygon`, which is the one path to the
 * pixels: it takes bounds, prepares the colours, collects edge crossings for each row and blends
 * that row over what is already there. The light set by `shineOn` is shared state that is read as
 * each polygon starts, so it affects later shapes and not earlier ones.
 */
import { encodePng } from './png'

/** "#rrggbb", or two colours for a vertical gradient. */
export type Paint = string | readonly [top: string, bottom: string]

/**
 * Scan lines per pixel row, each worth a quarter of the row's coverage. `addEdges` divides by the
 * same number, so the sum stays at 1 for a fully covered pixel.
 */
const SAMPLES = 4

/** A small antialiased canvas. Points are flat lists: x, y, x, y … */
export class Canvas {
  /**
   * Three bytes per pixel, row by row, without alpha. A new canvas is black.
   */
  private readonly pixels: Uint8ClampedArray
  private light: { colour: readonly number[]; share: number } | null = null

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    this.pixels = new Uint8ClampedArray(width * height * 3)
  }

  toPng(): Buffer {
    return encodePng(this.width, this.height, this.pixels)
  }

  /** Tints everything drawn from now on. `share` 0 is plain daylight. */
  shineOn(colour: string, share: number): void {
    // A new light replaces the old one; tints don't add up.
    this.light = share > 0 ? { colour: parts(colour), share } : null
  }

  /** Draws without that tint, for lamps and lit windows. */
  glowing(draw: () => void): void {
    // The light returns as soon as `draw` does, so `draw` must do its painting before it returns.
    // Saving the old value also lets calls nest.
    const { light } = this
    this.light = null
    draw()
    this.light = light
  }

  polygon(points: readonly number[], paint: Paint, opacity = 1): void {
    const [left, top, right, bottom] = boundsOf(points)
    const firstX = Math.max(0, Math.floor(left))
    const lastX = Math.min(this.width, Math.ceil(right))
    // Leaves when the shape lies beside the canvas. An empty list of points ends here too, as its
    // bounds are infinite.
    if (lastX <= firstX) return
    const colourAt = this.shade(paint, top, bottom)
    // Two cells more than the columns: a crossing at the right limit is written to the cell after
    // the last pixel and to the one behind it.
    const steps = new Float32Array(lastX - firstX + 2)
    const lastY = Math.min(this.height, Math.ceil(bottom))
    for (let y = Math.max(0, Math.floor(top)); y < lastY; y++) {
      steps.fill(0)
      for (let sample = 0; sample < SAMPLES; sample++) addEdges(points, y + (sample + 0.5) / SAMPLES, firstX, steps)
      this.blendRow(y, firstX, lastX, steps, colourAt(y), opacity)
    }
  }

  rectangle(x: number, y: number, width: number, height: number, paint: Paint, opacity = 1): void {
    this.polygon([x, y, x + width, y, x + width, y + height, x, y + height], paint, opacity)
  }

  /** A rectangle with round corners. */
  panel(x: number, y: number, width: number, height: number, radius: number, paint: Paint, opacity = 1): void {
    // These are the centre of the bottom right corner, not the panel's edges. The four quarter
    // arcs go round clockwise, and `polygon` adds the straight sides by joining their ends.
    const [right, bottom] = [x + width - radius, y + height - radius]
    const outline = [
      ...arc(right, bottom, radius, radius, 0, 0.25),
      ...arc(x + radius, bottom, radius, radius, 0.25, 0.5),
      ...arc(x + radius, y + radius, radius, radius, 0.5, 0.75),
      ...arc(right, y + radius, radius, radius, 0.75, 1),
    ]
    this.polygon(outline, paint, opacity)
  }

  ellipse(x: number, y: number, radiusX: number, radiusY: number, paint: Paint, opacity = 1): void {
    this.polygon(arc(x, y, radiusX, radiusY, 0, 1), paint, opacity)
  }

  /** The upper half of an ellipse. */
  mound(x: number, y: number, radiusX: number, radiusY: number, paint: Paint, opacity = 1): void {
    this.polygon(arc(x, y, radiusX, radiusY, 0.5, 1), paint, opacity)
  }

  line(points: readonly number[], thickness: number, paint: Paint, opacity = 1): void {
    const half = thickness / 2
    for (let index = 0; index < points.length; index += 2) {
      // For the last point the slice holds only two numbers, so the loop draws its round end and
      // returns.
      const [x, y, nextX, nextY] = points.slice(index, index + 4) as [number, number, number?, number?]
      // Discs round the ends and fill the notch where two segments meet at an angle. Thin lines go
      // without them.
      if (thickness > 3) this.ellipse(x, y, half, half, paint, opacity)
      if (nextX === undefined || nextY === undefined) return
      // A repeated point has length 0, and the 1 avoids dividing by it.
      const length = Math.hypot(nextX - x, nextY - y) || 1
      // The segment's direction turned by 90 degrees and scaled to half the thickness; adding and
      // subtracting it gives the four corners.
      const [dx, dy] = [((y - nextY) / length) * half, ((nextX - x) / length) * half]
      this.polygon([x + dx, y + dy, nextX + dx, nextY + dy, nextX - dx, nextY - dy, x - dx, y - dy], paint, opacity)
    }
  }

  private blendRow(
    y: number,
    firstX: number,
    lastX: number,
    steps: Float32Array,
    [red = 0, green = 0, blue = 0]: readonly number[],
    opacity: number,
  ): void {
    let cover = 0
    let at = (y * this.width + firstX) * 3
    for (let x = 0; x < lastX - firstX; x++, at += 3) {
      cover += steps[x]!
      // The sign of `cover` depends on which way the outline runs, so the absolute value lets
      // points go round either way. The cap keeps an outline that overlaps itself from counting
      // twice.
      const share = Math.min(1, Math.abs(cover)) * opacity
      // Also skips the tiny rounding remainders left to the right of a shape.
      if (share < 0.004) continue
      const rest = 1 - share
      this.pixels[at] = this.pixels[at]! * rest + red * share
      this.pixels[at + 1] = this.pixels[at + 1]! * rest + green * share
      this.pixels[at + 2] = this.pixels[at + 2]! * rest + blue * share
    }
  }

  private shade(paint: Paint, top: number, bottom: number): (y: number) => readonly number[] {
    const lit = (colour: string) =>
      this.light ? mix(parts(colour), this.light.colour, this.light.share) : parts(colour)
    if (typeof paint === 'string') {
      const colour = lit(paint)
      return () => colour
    }
    const [first, last] = [lit(paint[0]), lit(paint[1])]
    // The gradient runs over the full height of the shape, even if part of it is off the canvas,
    // and is read at the middle of the pixel row.
    return y => mix(first, last, Math.min(1, Math.max(0, (y + 0.5 - top) / (bottom - top))))
  }
}

/** Records where the outline crosses a scan line. The sum of `steps` up to a pixel is its coverage. */
function addEdges(points: readonly number[], y: number, firstX: number, steps: Float32Array): void {
  // Beginning with the last point closes the outline, so callers needn't repeat the first one.
  let x1 = points[points.length - 2]!
  let y1 = points[points.length - 1]!
  for (let index = 0; index < points.length; index += 2) {
    const x2 = points[index]!
    const y2 = points[index + 1]!
    // A point exactly on the scan line counts as above it, so a corner shared by two edges is
    // counted once. Horizontal edges never pass, which keeps the division below from being by
    // zero.
    if (y1 <= y !== y2 <= y) {
      // A crossing left of the first column is moved to 0, so the whole row still counts as
      // inside. One beyond the right limit lands in a cell that `blendRow` doesn't read.
      const x = Math.min(steps.length - 2, Math.max(0, x1 + ((y - y1) / (y2 - y1)) * (x2 - x1) - firstX))
      const cell = Math.floor(x)
      const step = (y2 > y1 ? 1 : -1) / SAMPLES
      // Splits the step between two cells by where the crossing falls. A downward edge at 3.25
      // adds 0.1875 to cell 3 and 0.0625 to cell 4: pixel 3 is three quarters covered on this scan
      // line, and the pixels after it fully.
      steps[cell]! += step * (1 - x + cell)
      steps[cell + 1]! += step * (x - cell)
    }
    x1 = x2
    y1 = y2
  }
}

function boundsOf(points: readonly number[]): [left: number, top: number, right: number, bottom: number] {
  const xs = points.filter((_, index) => index % 2 === 0)
  const ys = points.filter((_, index) => index % 2 === 1)
  return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)]
}

/** Moves and scales the points of a shape that is centred at 0, 0. */
export const placed = (x: number, y: number, points: readonly number[], size = 1): number[] =>
  points.map((part, index) => (index % 2 === 0 ? x : y) + part * size)

/** Points on an ellipse, clockwise from one turn to another. Turn 0 is on the right. */
export function arc(x: number, y: number, radiusX: number, radiusY: number, from: number, to: number): number[] {
  // Forty steps make a full turn, so a quarter gives 11 points with both ends included. As y grows
  // downwards, turn 0.25 is at the bottom and 0.75 at the top.
  const steps = Math.ceil((to - from) * 40)
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = 2 * Math.PI * (from + ((to - from) * step) / steps)
    return [x + radiusX * Math.cos(angle), y + radiusY * Math.sin(angle)]
  }).flat()
}

/**
 * Needs all six digits after the "#"; a short form such as "#fff" would give NaN.
 */
const parts = (colour: string) => [1, 3, 5].map(start => parseInt(colour.slice(start, start + 2), 16))
const mix = (from: readonly number[], to: readonly number[], share: number) =>
  from.map((part, index) => part + (to[index]! - part) * share)

/** Mixes with black if `share` is negative, with white if positive. */
export function tint(colour: string, share: number): string {
  // For example, white with -0.5 gives 127.5 per channel, rounded to 128, so "#808080".
  const mixed = mix(parts(colour), share < 0 ? [0, 0, 0] : [255, 255, 255], Math.abs(share))
  return `#${mixed.map(part => Math.round(part).toString(16).padStart(2, '0')).join('')}`
}
