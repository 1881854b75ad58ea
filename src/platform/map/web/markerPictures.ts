/*
 * Turns the look of a marker into pixels for the map. For a drawn look, `drawing` chooses a size
 * in points and a function that draws it, and `paint` runs that function on a new canvas scaled by
 * the pixel ratio. A picture from a file goes through `paint` twice: once with nothing to draw,
 * for an image that is there at once, and again when the file has loaded.
 */
import { type MarkerLook } from '../types'

type Size = { width: number; height: number }
type Draw = (context: CanvasRenderingContext2D, size: Size) => void

/** `require('….png')` returns this in a web build, despite its type. */
type WebAsset = Size & { uri: string }

const FONT = '800 13px system-ui, sans-serif'
/**
 * Margin in points on each side of a bubble. Without it the canvas edge would cut off the shadow,
 * whose blur goes up to 12.
 */
const GLOW = 12

let measuring: CanvasRenderingContext2D | null = null

function textWidth(text: string) {
  // The context is made at the first call and kept, since it only measures and its canvas needs no
  // particular size.
  measuring ??= document.createElement('canvas').getContext('2d')!
  measuring.font = FONT
  return measuring.measureText(text).width
}

function drawing(look: Exclude<MarkerLook, { kind: 'picture' }>): { size: Size; draw: Draw } {
  switch (look.kind) {
    case 'pin':
      return { size: { width: 30, height: 40 }, draw: context => drawPin(context, look.color) }
    case 'dot':
      return {
        size: { width: look.size, height: look.size },
        draw: context => {
          const middle = look.size / 2
          context.beginPath()
          // A stroke lies half inside and half outside its path. With size 20 and border 4 the
          // radius is 8, so the border ends at 10, right at the edge of the picture.
          context.arc(middle, middle, middle - look.borderWidth / 2, 0, 2 * Math.PI)
          context.fillStyle = look.color
          context.fill()
          context.lineWidth = look.borderWidth
          context.strokeStyle = look.borderColor
          context.stroke()
        },
      }
    case 'bubble': {
      const scale = look.selected ? 1.15 : 1
      // The text is measured unscaled and the whole width is scaled afterwards: a text of 40 gives
      // 62, or 71.3 when selected.
      const width = Math.max(30, textWidth(look.text) + 22) * scale
      const height = 28 * scale
      return {
        size: { width: width + 2 * GLOW, height: height + 2 * GLOW },
        draw: context => {
          context.translate(GLOW, GLOW)
          context.shadowColor = look.selected ? look.color : 'rgba(0, 0, 0, 0.3)'
          // Canvas shadows ignore the transform, so the blur is multiplied by the horizontal
          // scale, which is still the pixel ratio at this point.
          context.shadowBlur = (look.selected ? 12 : 5) * context.getTransform().a
          context.beginPath()
          context.roundRect(0, 0, width, height, height / 2)
          context.fillStyle = '#FFFFFF'
          context.fill()
          // Otherwise the coloured shape and the text would cast shadows as well.
          context.shadowColor = 'transparent'
          context.beginPath()
          context.roundRect(2, 2, width - 4, height - 4, height / 2 - 2)
          context.fillStyle = look.color
          context.fill()
          context.scale(scale, scale)
          context.font = FONT
          context.fillStyle = '#FFFFFF'
          context.textAlign = 'center'
          context.textBaseline = 'middle'
          // The context is scaled by now, so the centre must be given in unscaled points.
          context.fillText(look.text, width / scale / 2, 14.5)
        },
      }
    }
  }
}

function drawPin(context: CanvasRenderingContext2D, color: string) {
  context.shadowColor = 'rgba(0, 0, 0, 0.35)'
  context.shadowBlur = 3 * context.getTransform().a
  context.beginPath()
  context.moveTo(15, 39)
  context.bezierCurveTo(13, 30, 3, 25, 3, 15)
  // Runs over the top from (3, 15), where the first curve ends, to (27, 15), where the second
  // begins.
  context.arc(15, 15, 12, Math.PI, 0)
  context.bezierCurveTo(27, 25, 17, 30, 15, 39)
  context.fillStyle = color
  context.fill()
  context.shadowColor = 'transparent'
  context.beginPath()
  context.arc(15, 15, 5, 0, 2 * Math.PI)
  context.fillStyle = '#FFFFFF'
  context.fill()
}

function paint({ width, height }: Size, pixelRatio: number, draw: Draw): ImageData {
  const canvas = document.createElement('canvas')
  // A canvas has whole pixels. Rounding up keeps the last partial one: 95.3 points at a ratio of 2
  // need 191 pixels.
  canvas.width = Math.ceil(width * pixelRatio)
  canvas.height = Math.ceil(height * pixelRatio)
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.scale(pixelRatio, pixelRatio)
  draw(context, { width, height })
  return context.getImageData(0, 0, canvas.width, canvas.height)
}

function loadImage(uri: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image()
    image.onload = () => resolve(image)
    image.onerror = () => reject(new Error(`Can't load ${uri}`))
    image.src = uri
  })
}

export type MarkerPicture = {
  image: ImageData
  /** A picture from a file arrives later; until then `image` is empty. */
  later?: Promise<ImageData>
}

export function paintMarker(look: MarkerLook, pixelRatio: number): MarkerPicture {
  if (look.kind !== 'picture') {
    const { size, draw } = drawing(look)
    return { image: paint(size, pixelRatio, draw) }
  }
  const asset = look.source as unknown as WebAsset
  const sharpest = asset.uri.replace(/(\.\w+)$/, '@3x$1')
  // Both images are painted at the same size, because MapLibre accepts an updated image only if
  // its dimensions match the first.
  return {
    image: paint(asset, pixelRatio, () => {}),
    later: loadImage(sharpest).then(file =>
      paint(asset, pixelRatio, (context, { width, height }) => context.drawImage(file, 0, 0, width, height)),
    ),
  }
}
