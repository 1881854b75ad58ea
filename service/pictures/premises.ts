import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, type Paint, tint } from './canvas'
import { ROOFS, WALLS, pane, sky, skyline, street, tree } from './scenery'

const SHOP_LIGHT: Paint = ['#fff0c8', '#dcae6c']
const GOODS = ['#5d8f57', '#c97b4a', '#4f7a78', '#d09a4e', '#7b5c7e', '#b5533c']

/** A shop with an awning on the ground floor of a town house. */
export function drawShop(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  const ground = 412
  const wall = dice.pick(WALLS)
  const accent = dice.pick([...ROOFS, '#2f6f62', '#b5533c', '#34557f', '#8a6d2f'])
  const side = dice.pick(WALLS)
  canvas.rectangle(0, 84, 640, ground, [tint(side, -0.04), tint(side, -0.14)])
  for (const x of [6, 598]) for (const y of [112, 204]) pane(canvas, dice, lamps, x, y, 36, 58)
  canvas.rectangle(54, 40, 532, ground - 40, [tint(wall, 0.2), wall])
  canvas.rectangle(46, 32, 548, 13, tint(wall, 0.55))
  for (let x = 92; x < 540; x += 100) {
    canvas.rectangle(x - 6, 70, 68, 92, tint(wall, 0.6))
    pane(canvas, dice, lamps, x, 76, 56, 80)
    canvas.rectangle(x + 26, 76, 3, 80, tint(wall, 0.6))
    canvas.rectangle(x - 10, 160, 76, 6, tint(wall, -0.25))
  }
  canvas.rectangle(54, 184, 532, 38, [accent, tint(accent, -0.2)])
  canvas.panel(230, 192, 180, 22, 6, '#fdf6e3', 0.95)
  for (let x = 252; x < 380; x += 20) canvas.panel(x, 199, 13, 8, 3, accent)
  canvas.rectangle(70, 222, 500, ground - 222, tint(accent, -0.4))
  const door = dice.pick([84, 288, 492])
  for (const x of [84, 186, 288, 390, 492]) {
    const width = x === 492 ? 66 : 92
    canvas.glowing(() => {
      canvas.rectangle(x, 250, width, 148, SHOP_LIGHT)
      if (x === door) return
      for (const shelf of [318, 362]) {
        canvas.rectangle(x, shelf, width, 4, '#a97848')
        for (let item = x + 8; item < x + width - 14; item += 19) {
          const height = dice.between(14, 32)
          canvas.panel(item, shelf - height, 13, height, 4, dice.pick(GOODS), 0.85)
        }
      }
    })
    if (x === door) {
      canvas.rectangle(x, 250, 66, ground - 250, tint(accent, 0.12))
      canvas.glowing(() => canvas.rectangle(x + 9, 262, 48, 106, SHOP_LIGHT))
    }
  }
  for (let x = 58, stripe = 0; x < 580; x += 26, stripe++) {
    const paint = stripe % 2 ? accent : '#fdf9f0'
    canvas.polygon([x + 4, 222, x + 30, 222, x + 27, 262, x - 1, 262], paint)
    canvas.ellipse(x + 13, 262, 14, 8, paint)
  }
  street(canvas, ground)
  for (const x of [30, 610]) tree(canvas, dice, x, ground + 10, 150)
}

/** A café with tables on the pavement. */
export function drawCafe(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  const ground = 396
  const wall = dice.pick(['#3f5a52', '#6f4a3b', '#34506b', '#e9dccb', '#8b5e54'])
  const trim = tint(wall, 0.65)
  skyline(canvas, dice, ground)
  canvas.rectangle(60, 66, 520, ground - 66, [tint(wall, 0.12), wall])
  canvas.polygon([48, 70, 84, 22, 556, 22, 592, 70], ['#6b7078', '#4b5058'])
  for (const x of [112, 216, 372, 476]) {
    canvas.rectangle(x - 5, 92, 62, 78, trim)
    pane(canvas, dice, lamps, x, 97, 52, 68)
    canvas.rectangle(x + 25, 97, 2.5, 68, trim)
  }
  canvas.rectangle(60, 186, 520, 30, tint(wall, -0.25))
  canvas.ellipse(320, 192, 40, 40, '#fbf3e0')
  canvas.panel(302, 182, 28, 24, 8, tint(wall, -0.1))
  canvas.ellipse(334, 192, 8, 8, tint(wall, -0.1))
  canvas.ellipse(334, 192, 4, 4, '#fbf3e0')
  for (const x of [84, 390]) {
    canvas.rectangle(x - 6, 230, 178, 146, trim)
    canvas.glowing(() => {
      canvas.rectangle(x, 236, 166, 134, SHOP_LIGHT)
      for (const lamp of [x + 36, x + 84, x + 130]) {
        canvas.rectangle(lamp, 236, 2, 24, '#7b5a3c')
        canvas.mound(lamp + 1, 274, 13, 15, '#8b5a35')
        canvas.ellipse(lamp + 1, 276, 5, 5, '#fffbe8')
      }
      canvas.rectangle(x, 330, 166, 40, '#9c6b47')
    })
    for (const bar of [x + 54, x + 110]) canvas.rectangle(bar, 236, 3, 134, trim)
  }
  canvas.rectangle(280, 232, 84, ground - 232, trim)
  canvas.glowing(() => canvas.rectangle(288, 240, 68, ground - 240, SHOP_LIGHT))
  canvas.rectangle(320, 240, 4, ground - 240, trim)
  street(canvas, ground)
  const shade = dice.pick(['#c4553d', '#2f6f62', '#d09a4e', '#f3ead8'])
  for (const x of [110, 530]) {
    canvas.rectangle(x - 2, 264, 5, 164, '#8d6a4f')
    canvas.polygon([x - 88, 290, x, 244, x + 88, 290], [tint(shade, 0.2), shade])
    canvas.polygon([x - 30, 290, x, 244, x + 30, 290], tint(shade, 0.35), 0.6)
    canvas.ellipse(x, 376, 40, 8, ['#f5e7d3', '#cfae86'])
    for (const side of [-1, 1]) {
      canvas.panel(x + side * 58 - 13, 372, 26, 7, 3, '#5b4636')
      canvas.rectangle(x + side * 70 - 2, 340, 4, 36, '#5b4636')
      for (const leg of [-10, 8]) canvas.rectangle(x + side * 58 + leg, 378, 3, 48, '#5b4636')
    }
  }
}

/** A house of glass between trees, for offices. */
export function drawOfficeBuilding(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  const ground = 408
  skyline(canvas, dice, ground)
  const frame = dice.pick(['#f4f2ec', '#5a646e', '#c9a27a'])
  const [left, width, floors] = [dice.whole(110, 170), 350, dice.whole(5, 6)]
  const top = ground - floors * 60 - 14
  const [corner, side] = [left + width, left + width + 60]
  canvas.polygon([corner, top, side, top + 26, side, ground, corner, ground], ['#6d98b0', '#456a82'])
  canvas.rectangle(left, top, width, ground - top, frame)
  for (let floor = 0; floor < floors; floor++) {
    const y = top + 12 + floor * 60
    const isGround = floor === floors - 1
    for (let x = left + 12; x < left + width - 20; x += 41) {
      pane(canvas, dice, isGround ? 1 : lamps, x, y, 36, isGround ? ground - y : 48)
      if (!isGround && dice.chance(0.3)) canvas.rectangle(x, y, 36, dice.between(8, 26), '#eef3f5', 0.7)
    }
    canvas.polygon([corner, y + 50, side, y + 46, side, y + 52, corner, y + 58], tint(frame, -0.2))
  }
  canvas.polygon(
    [left + 40, top + 12, left + 130, top + 12, left + 20, top + 230, left + 12, top + 230],
    '#ffffff',
    0.13,
  )
  canvas.rectangle(left + 110, ground - 62, 130, 10, tint(frame, -0.35))
  street(canvas, ground)
  for (const x of [36, 92, 600]) tree(canvas, dice, x, ground + 12, dice.between(130, 190))
}
