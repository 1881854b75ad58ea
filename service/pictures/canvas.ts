import { encodePng } from './png'

export type Point = readonly [x: number, y: number]
/** "#rrggbb", or two of them for a shape that changes from its top to its bottom. */
export type Paint = string | readonly [top: string, bottom: string]

const SAMPLES = 4

/** A small drawing board with smooth edges. */
export class Canvas {
  private readonly pixels: Uint8ClampedArray

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    this.pixels = new Uint8ClampedArray(width * height * 3)
  }

  toPng(): Buffer {
    return encodePng(this.width, this.height, this.pixels)
  }

  polygon(points: readonly Point[], paint: Paint, opacity = 1): void {
    const xs = points.map(([x]) => x)
    const ys = points.map(([, y]) => y)
    const [top, bottom] = [Math.min(...ys), Math.max(...ys)]
    const left = Math.max(0, Math.floor(Math.min(...xs)))
    const right = Math.min(this.width, Math.ceil(Math.max(...xs)))
    if (right <= left) return
    const colourAt = shade(paint, top, bottom)
    const cover = new Float32Array(right - left)
    const lastRow = Math.min(this.height, Math.ceil(bottom))
    for (let y = Math.max(0, Math.floor(top)); y < lastRow; y++) {
      cover.fill(0)
      for (let sample = 0; sample < SAMPLES; sample++) this.coverRow(points, y + (sample + 0.5) / SAMPLES, left, cover)
      this.blendRow(y, left, cover, colourAt(y), opacity)
    }
  }

  rectangle(x: number, y: number, width: number, height: number, paint: Paint, opacity = 1): void {
    this.polygon([[x, y], [x + width, y], [x + width, y + height], [x, y + height]], paint, opacity) // prettier-ignore
  }

  /** A rectangle with round corners. */
  panel(x: number, y: number, width: number, height: number, radius: number, paint: Paint, opacity = 1): void {
    const corners: [number, number, number][] = [
      [x + width - radius, y + height - radius, 0],
      [x + radius, y + height - radius, 1],
      [x + radius, y + radius, 2],
      [x + width - radius, y + radius, 3],
    ]
    const outline = corners.flatMap(([cx, cy, quarter]) =>
      Array.from({ length: 7 }, (_, step): Point => around(cx, cy, radius, radius, (quarter + step / 6) / 4)),
    )
    this.polygon(outline, paint, opacity)
  }

  ellipse(x: number, y: number, radiusX: number, radiusY: number, paint: Paint, opacity = 1): void {
    const outline = Array.from({ length: 40 }, (_, step): Point => around(x, y, radiusX, radiusY, step / 40))
    this.polygon(outline, paint, opacity)
  }

  /** The upper half of an ellipse. */
  mound(x: number, y: number, radiusX: number, radiusY: number, paint: Paint, opacity = 1): void {
    const outline = Array.from({ length: 21 }, (_, step): Point => around(x, y, radiusX, radiusY, 0.5 + step / 40))
    this.polygon(outline, paint, opacity)
  }

  line(points: readonly Point[], thickness: number, paint: Paint): void {
    const half = thickness / 2
    points.forEach(([x, y], index) => {
      const next = points[index + 1]
      if (thickness > 3) this.ellipse(x, y, half, half, paint)
      if (!next) return
      const length = Math.hypot(next[0] - x, next[1] - y) || 1
      const [dx, dy] = [((y - next[1]) / length) * half, ((next[0] - x) / length) * half]
      this.polygon([[x + dx, y + dy], [next[0] + dx, next[1] + dy], [next[0] - dx, next[1] - dy], [x - dx, y - dy]], paint) // prettier-ignore
    })
  }

  /** Adds how much of each pixel the shape covers along one line through the row. */
  private coverRow(points: readonly Point[], y: number, left: number, cover: Float32Array): void {
    const crossings: number[] = []
    for (let index = 0; index < points.length; index++) {
      const [x1, y1] = points[index]!
      const [x2, y2] = points[(index + 1) % points.length]!
      if (y1 <= y !== y2 <= y) crossings.push(x1 + ((y - y1) / (y2 - y1)) * (x2 - x1))
    }
    crossings.sort((a, b) => a - b)
    for (let index = 0; index + 1 < crossings.length; index += 2) {
      const from = Math.max(0, crossings[index]! - left)
      const to = Math.min(cover.length, crossings[index + 1]! - left)
      for (let x = Math.floor(from); x < to; x++) {
        cover[x]! += (Math.min(to, x + 1) - Math.max(from, x)) / SAMPLES
      }
    }
  }

  private blendRow(y: number, left: number, cover: Float32Array, colour: readonly number[], opacity: number): void {
    for (let x = 0; x < cover.length; x++) {
      const share = cover[x]! * opacity
      if (share === 0) continue
      const start = (y * this.width + left + x) * 3
      for (let part = 0; part < 3; part++) {
        const old = this.pixels[start + part]!
        this.pixels[start + part] = old + (colour[part]! - old) * Math.min(1, share)
      }
    }
  }
}

const around = (x: number, y: number, radiusX: number, radiusY: number, turn: number): Point => [
  x + radiusX * Math.cos(2 * Math.PI * turn),
  y + radiusY * Math.sin(2 * Math.PI * turn),
]

const parts = (colour: string) => [1, 3, 5].map(start => parseInt(colour.slice(start, start + 2), 16))

function shade(paint: Paint, top: number, bottom: number): (y: number) => readonly number[] {
  if (typeof paint === 'string') {
    const colour = parts(paint)
    return () => colour
  }
  const [first, last] = [parts(paint[0]), parts(paint[1])]
  return y => {
    const share = Math.min(1, Math.max(0, (y + 0.5 - top) / (bottom - top)))
    return first.map((part, index) => part + (last[index]! - part) * share)
  }
}

/** Towards black below 0, towards white above. */
export function tint(colour: string, share: number): string {
  const target = share < 0 ? 0 : 255
  const mixed = parts(colour).map(part => Math.round(part + (target - part) * Math.abs(share)))
  return `#${mixed.map(part => part.toString(16).padStart(2, '0')).join('')}`
}
