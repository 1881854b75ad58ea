import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, placed, tint } from './canvas'
import { DAYTIME, bushes, hills, sky, tree } from './scenery'

const FLOWERS = ['#fff6d8', '#e9b4c0', '#f2d16b']

/** The parcel's border with a post at each corner. */
function parcel(canvas: Canvas, dice: SeededRandom): void {
  const lean = dice.between(-60, 60)
  const corners = [212 + lean, 312, 428 + lean, 312, 566, 446, 84, 446]
  canvas.polygon(corners, '#ffffff', 0.2)
  canvas.line([...corners, ...corners.slice(0, 2)], 3, '#fffdf5')
  for (let corner = 0; corner < corners.length; corner += 2) {
    const [x, y] = [corners[corner]!, corners[corner + 1]!]
    const size = y > 400 ? 1.3 : 0.9
    canvas.rectangle(x - 4 * size, y - 36 * size, 8 * size, 38 * size, '#c4553d')
    canvas.rectangle(x - 4 * size, y - 26 * size, 8 * size, 8 * size, '#ffffff')
  }
}

function meadow(canvas: Canvas, dice: SeededRandom, top: number): void {
  const grass = dice.pick(['#a7c07a', '#c9bb78', '#96b873'])
  canvas.rectangle(0, top, 640, 480, [grass, tint(grass, -0.26)])
  for (let index = 0; index < 46; index++) {
    const [x, y] = [dice.between(0, 640), dice.between(top + 20, 476)]
    const size = (y - top) / 22
    canvas.line([x - size, y - size, x, y, x + size, y - size * 1.2], 1.4, tint(grass, -0.3))
    if (index % 4 === 0) canvas.ellipse(x + 6, y - size, size * 0.4, size * 0.4, dice.pick(FLOWERS))
  }
}

/** A field at the edge of a wood. */
export function drawMeadow(canvas: Canvas, dice: SeededRandom): void {
  sky(canvas, dice, DAYTIME)
  hills(canvas, dice, 226, '#a9bf97')
  hills(canvas, dice, 252, '#8fae74')
  for (let x = 0; x < 650; x += dice.whole(24, 54)) tree(canvas, dice, x, 284, dice.between(60, 120))
  meadow(canvas, dice, 280)
  parcel(canvas, dice)
}

/** A lake with a jetty behind the parcel. */
export function drawLakeside(canvas: Canvas, dice: SeededRandom): void {
  sky(canvas, dice, DAYTIME)
  hills(canvas, dice, 212, '#86a884', 12)
  for (let x = 0; x < 650; x += dice.whole(22, 46)) tree(canvas, dice, x, 228, dice.between(34, 62))
  canvas.rectangle(0, 226, 640, 90, ['#a8d3e2', '#5c9dbb'])
  for (let index = 0; index < 16; index++)
    canvas.rectangle(dice.between(0, 600), dice.between(234, 290), dice.between(20, 70), 2, '#ffffff', 0.4)
  const boat = dice.between(90, 520)
  canvas.polygon([boat - 26, 252, boat + 30, 252, boat + 20, 262, boat - 18, 262], '#b5533c')
  canvas.polygon([boat, 250, boat, 204, boat + 28, 246], '#fffaf0')
  meadow(canvas, dice, 296)
  const jetty = dice.between(120, 480)
  canvas.polygon([jetty, 254, jetty + 26, 254, jetty + 40, 312, jetty - 14, 312], ['#c9a27a', '#9c7653'])
  for (let x = 0; x < 640; x += dice.between(7, 20))
    if (Math.abs(x - jetty - 13) > 40)
      canvas.line([x, 302, x + dice.between(-5, 5), dice.between(274, 290)], 1.8, '#5d7f4b')
  parcel(canvas, dice)
}

function mountain(canvas: Canvas, x: number, height: number, colour: string): void {
  const at = (points: readonly number[]) => placed(x, 290, points, height)
  canvas.polygon(at([-1.05, 0, 0, -1, 1.05, 0]), [tint(colour, 0.16), colour])
  canvas.polygon(at([0, -1, 1.05, 0, 0.16, 0]), tint(colour, -0.16), 0.5)
  canvas.polygon(at([-0.27, -0.74, 0, -1, 0.27, -0.74, 0.1, -0.8, -0.04, -0.66]), '#fbfdff')
}

/** Land with a view of the mountains. */
export function drawMountains(canvas: Canvas, dice: SeededRandom): void {
  sky(canvas, dice, DAYTIME)
  for (const [row, colour] of ['#a5b8cb', '#7f97ad'].entries())
    for (let x = -40 + row * 60; x < 680; x += dice.between(120, 190))
      mountain(canvas, x, dice.between(110, 190) - row * 40, colour)
  hills(canvas, dice, 262, '#86a86f')
  for (let x = 0; x < 650; x += dice.whole(30, 80)) tree(canvas, dice, x, 292, dice.between(40, 84))
  meadow(canvas, dice, 288)
  bushes(canvas, dice, 0, 90, 300)
  parcel(canvas, dice)
}
