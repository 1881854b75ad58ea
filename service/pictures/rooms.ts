import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, tint } from './canvas'
import {
  FABRICS,
  FLOOR_TOP,
  armchair,
  coffeeTable,
  curtains,
  floorLamp,
  hangingLamps,
  painting,
  plant,
  room,
  roomWindow,
  rug,
  shelves,
  sofa,
} from './furniture'

const CUPBOARDS = ['#f3f1ec', '#54706a', '#3f4f63', '#c9d2cb', '#9a6f55', '#e4d3bd', '#8fa08c'] as const
const STEEL = '#aeb6bc'

/** Paintings over a sofa, a window beside it. */
export function drawSofaCorner(canvas: Canvas, dice: SeededRandom): void {
  room(canvas, dice)
  const windowX = dice.pick([56, 430])
  roomWindow(canvas, dice, windowX, 56, 154, 176)
  const free = windowX < 200 ? 290 : 80
  painting(canvas, dice, free + 40, 78, 82, 98)
  painting(canvas, dice, free + 152, 96, 62, 74)
  const seat = dice.pick([130, 180, 220])
  rug(canvas, dice, seat + 160, 500)
  sofa(canvas, dice, seat, 2)
  coffeeTable(canvas, seat + 160)
  plant(canvas, dice, seat > 170 ? 68 : 584, 404, 176)
}

/** A wall of glass with the town or the garden behind it. */
export function drawPanorama(canvas: Canvas, dice: SeededRandom): void {
  room(canvas, dice)
  roomWindow(canvas, dice, 96, 44, 448, 284)
  curtains(canvas, dice, 96, 448)
  rug(canvas, dice, 330, 520)
  const isLeft = dice.chance(0.5)
  sofa(canvas, dice, isLeft ? 60 : 264, 2)
  armchair(canvas, dice, isLeft ? 470 : 44)
  coffeeTable(canvas, isLeft ? 360 : 290)
  hangingLamps(canvas, dice, [320], 84)
}

/** Books up to the ceiling, an armchair and a lamp to read by. */
export function drawReadingCorner(canvas: Canvas, dice: SeededRandom): void {
  const { wood } = room(canvas, dice)
  const isLeft = dice.chance(0.5)
  shelves(canvas, dice, wood, isLeft ? 26 : 374, 240)
  const window = isLeft ? 420 : 60
  roomWindow(canvas, dice, window, 56, 160, 190)
  curtains(canvas, dice, window, 160)
  rug(canvas, dice, 320, 470)
  sofa(canvas, dice, isLeft ? 260 : 60, 2)
  armchair(canvas, dice, isLeft ? 76 : 452)
  floorLamp(canvas, isLeft ? 232 : 420, 396)
  coffeeTable(canvas, isLeft ? 350 : 290)
}

function lowCupboards(canvas: Canvas, front: string, from: number, to: number, top: number, bottom: number): void {
  canvas.rectangle(from, top, to - from, bottom - top, tint(front, -0.22))
  const count = Math.round((to - from) / 106)
  const width = (to - from) / count
  for (let x = from; x < to - 1; x += width) {
    canvas.rectangle(x + 1, top, width - 2, bottom - top, [front, tint(front, -0.08)])
    canvas.rectangle(x + width / 2 - 22, top + 13, 44, 4, '#d6b56f')
  }
}

function tap(canvas: Canvas, x: number, top: number): void {
  canvas.line([x, top, x, top - 32, x + 20, top - 40, x + 30, top - 28], 5, STEEL)
}

/** Cupboards along the wall, the sink under the window. */
export function drawKitchenWall(canvas: Canvas, dice: SeededRandom): void {
  const { wall, wood } = room(canvas, dice)
  const front = dice.pick(CUPBOARDS)
  canvas.rectangle(0, 236, 640, 104, tint(wall, 0.5))
  for (let x = 0; x < 640; x += 32) canvas.rectangle(x, 236, 1.5, 42, tint(wall, -0.1))
  roomWindow(canvas, dice, 244, 58, 152, 168)
  for (const x of [10, 114, 424, 528]) {
    canvas.rectangle(x, 36, 102, 136, [tint(front, 0.14), front])
    canvas.rectangle(x + 84, 142, 4, 20, '#d6b56f')
    canvas.rectangle(x, 172, 102, 5, '#2b2018', 0.15)
  }
  lowCupboards(canvas, front, 0, 640, 290, 412)
  canvas.rectangle(0, 276, 640, 15, tint(wood, 0.2))
  canvas.rectangle(0, 412, 640, 10, '#4a4642')
  canvas.rectangle(440, 270, 88, 6, '#2d3136')
  canvas.panel(446, 316, 76, 74, 5, ['#4c5258', '#2d3136'])
  canvas.rectangle(454, 324, 60, 4, STEEL)
  tap(canvas, 314, 276)
  canvas.panel(102, 240, 30, 36, 8, dice.pick(FABRICS))
  canvas.ellipse(160, 264, 22, 12, '#d09a4e')
  for (const x of [150, 162, 171]) canvas.ellipse(x, 256, 8, 8, dice.pick(['#c4553d', '#8aa84f', '#e0a95a']))
  hangingLamps(canvas, dice, [200, 440], 62)
}

/** An island with stools in the middle of the room. */
export function drawKitchenIsland(canvas: Canvas, dice: SeededRandom): void {
  const { wall, wood } = room(canvas, dice)
  const front = dice.pick(CUPBOARDS)
  canvas.rectangle(0, 40, 214, 300, [tint(front, 0.12), tint(front, -0.06)])
  for (const x of [70, 142]) canvas.rectangle(x, 40, 2, 300, tint(front, -0.25))
  canvas.panel(80, 120, 54, 46, 4, ['#4c5258', '#2d3136'])
  canvas.panel(80, 180, 54, 62, 4, ['#4c5258', '#2d3136'])
  canvas.rectangle(214, 190, 426, 60, tint(wall, 0.5))
  for (const shelf of [104, 158]) {
    for (let x = 252; x < 380; x += 22)
      canvas.panel(x, shelf - dice.between(16, 30), 15, 30, 4, tint(dice.pick(FABRICS), 0.3))
    canvas.rectangle(244, shelf, 150, 7, wood)
  }
  roomWindow(canvas, dice, 440, 50, 160, 136)
  lowCupboards(canvas, front, 214, 640, 262, 340)
  canvas.rectangle(214, 250, 426, 13, tint(wood, 0.2))
  tap(canvas, 512, 250)
  const island = dice.pick(CUPBOARDS)
  canvas.ellipse(330, 454, 250, 12, '#2b2018', 0.22)
  canvas.rectangle(104, 326, 452, 128, [island, tint(island, -0.12)])
  for (let x = 130; x < 550; x += 28) canvas.rectangle(x, 326, 2, 128, tint(island, -0.2), 0.6)
  canvas.rectangle(84, 308, 492, 19, ['#fbf9f5', '#ddd8cf'])
  plant(canvas, dice, 130, 308, 70)
  canvas.ellipse(420, 302, 40, 9, '#d9c3a0')
  for (const x of [398, 416, 434]) canvas.ellipse(x, 294, 10, 10, dice.pick(['#c4553d', '#8aa84f', '#e0a95a']))
  for (const x of [190, 320, 450]) {
    for (const leg of [-20, 16]) canvas.line([x + leg * 0.8, 384, x + leg * 1.2, 472], 4, '#5b4636')
    canvas.rectangle(x - 20, 432, 40, 4, '#5b4636')
    canvas.panel(x - 27, 372, 54, 14, 6, tint(wood, 0.1))
  }
  hangingLamps(canvas, dice, [220, 330, 440], 108)
}

function bed(canvas: Canvas, dice: SeededRandom, wood: string, left: number): void {
  const cover = dice.pick(FABRICS)
  canvas.ellipse(left + 155, 432, 196, 10, '#2b2018', 0.22)
  canvas.panel(left, 166, 310, 156, 16, [tint(wood, 0.12), tint(wood, -0.15)])
  canvas.panel(left + 8, 262, 294, 150, 18, ['#ffffff', '#e9e6e0'])
  for (const pillow of [left + 24, left + 164]) {
    canvas.panel(pillow, 232, 122, 62, 20, ['#ffffff', '#dfe3ea'])
    canvas.panel(pillow + 18, 252, 86, 48, 16, [tint(cover, 0.55), tint(cover, 0.35)])
  }
  canvas.polygon([left + 8, 316, left + 302, 316, left + 326, 430, left - 16, 430], [tint(cover, 0.22), cover])
  canvas.polygon([left + 6, 308, left + 304, 308, left + 309, 336, left + 1, 336], tint(cover, 0.55))
  for (const fold of [60, 150, 236])
    canvas.line([left + fold, 338, left + fold * 1.05 - 8, 428], 2, tint(cover, -0.16), 0.5)
}

function bedsideTable(canvas: Canvas, wood: string, x: number): void {
  canvas.rectangle(x, 320, 50, 66, [tint(wood, 0.14), wood])
  canvas.rectangle(x + 18, 338, 14, 4, '#d6b56f')
  canvas.rectangle(x + 23, 286, 4, 34, '#7d6048')
  canvas.ellipse(x + 25, 276, 46, 40, '#fff1c9', 0.35)
  canvas.polygon([x + 13, 260, x + 37, 260, x + 46, 290, x + 4, 290], ['#fff8e4', '#f7dfa8'])
}

/** A bed between two lamps. */
export function drawBedroom(canvas: Canvas, dice: SeededRandom): void {
  const { wood } = room(canvas, dice)
  const isLeft = dice.chance(0.5)
  const window = isLeft ? 46 : 456
  roomWindow(canvas, dice, window, 60, 138, 176)
  curtains(canvas, dice, window, 138)
  const left = isLeft ? 254 : 84
  painting(canvas, dice, left + 58, 56, 82, 82)
  painting(canvas, dice, left + 172, 56, 82, 82)
  bed(canvas, dice, wood, left)
  for (const x of [left - 58, left + 318]) bedsideTable(canvas, wood, x)
}

/** A bed under the slopes of the roof. */
export function drawAttic(canvas: Canvas, dice: SeededRandom): void {
  const { wall, wood } = room(canvas, dice)
  for (const edge of [0, 640]) {
    const ridge = edge === 0 ? 190 : 450
    canvas.polygon([edge, 0, ridge, 0, edge, 270], [tint(wall, 0.1), tint(wall, -0.1)])
    for (const beam of [0.34, 0.72]) canvas.line([edge + (ridge - edge) * beam, -10, edge, 270 * beam], 9, wood)
  }
  canvas.polygon([30, 92, 98, -4, 150, 20, 78, 122], '#ffffff')
  canvas.polygon([40, 92, 100, 8, 138, 24, 76, 110], ['#b7dcf1', '#eef8fc'])
  canvas.rectangle(0, 0, 640, 16, wood)
  roomWindow(canvas, dice, 260, 44, 120, 96)
  bed(canvas, dice, wood, 165)
  bedsideTable(canvas, wood, 100)
  plant(canvas, dice, 556, 400, 150)
}

/** A tub, a basin under a round mirror and tiles. */
export function drawBathroom(canvas: Canvas, dice: SeededRandom): void {
  const tile = dice.pick(['#cfe0df', '#e8e3da', '#b9cdd6', '#d8dccb', '#e6d2c6', '#9fb8b2'])
  canvas.rectangle(0, 0, 640, 350, [tint(tile, 0.3), tile])
  const isSmall = dice.chance(0.5)
  for (let x = 0; x <= 640; x += isSmall ? 32 : 80) canvas.rectangle(x, 0, 1.5, 350, '#ffffff', 0.7)
  for (let y = 10; y <= 350; y += isSmall ? 32 : 48) canvas.rectangle(0, y, 640, 1.5, '#ffffff', 0.7)
  canvas.rectangle(0, 350, 640, 130, [tint(tile, -0.25), tint(tile, -0.4)])
  const [tub, basin] = dice.chance(0.5) ? [40, 430] : [270, 60]
  roomWindow(canvas, dice, tub + 40, 60, 120, 120)
  canvas.ellipse(tub + 160, 408, 176, 9, '#1f2a2d', 0.25)
  canvas.panel(tub, 290, 320, 112, 44, ['#ffffff', '#dbe2e6'])
  canvas.panel(tub - 10, 282, 340, 20, 10, '#ffffff')
  canvas.line([tub + 40, 282, tub + 40, 240, tub + 66, 240], 6, '#b3bcc3')
  const wood = dice.pick(['#c99b6b', '#b98556', '#8d6a4f'])
  canvas.ellipse(basin + 65, 150, 66, 78, wood)
  canvas.ellipse(basin + 65, 150, 59, 71, ['#eef6f9', '#b8d3de'])
  canvas.polygon([basin + 30, 132, basin + 74, 88, basin + 86, 92, basin + 34, 146], '#ffffff', 0.5)
  canvas.rectangle(basin - 10, 292, 150, 96, [tint(wood, 0.15), wood])
  canvas.rectangle(basin - 10, 338, 150, 2, tint(wood, -0.3))
  canvas.panel(basin + 10, 266, 110, 30, 12, ['#ffffff', '#e3e8ea'])
  canvas.line([basin + 65, 266, basin + 65, 246, basin + 80, 246], 5, '#b3bcc3')
  const towel = dice.pick(FABRICS)
  canvas.rectangle(tub + 212, 130, 76, 5, '#b3bcc3')
  canvas.panel(tub + 222, 132, 56, 96, 4, [tint(towel, 0.25), towel])
  plant(canvas, dice, tub + 290, 284, 84)
}

/** Desks by the windows. */
export function drawDesks(canvas: Canvas, dice: SeededRandom): void {
  const { wood } = room(canvas, dice)
  roomWindow(canvas, dice, 60, 54, 520, 172)
  hangingLamps(canvas, dice, [170, 450], 58)
  for (const x of [64, 344]) {
    canvas.panel(x + 70, 268, 72, 116, 16, dice.pick(FABRICS))
    canvas.rectangle(x + 18, 248, 100, 62, '#2f3439')
    canvas.rectangle(x + 23, 253, 90, 52, ['#a9cfe0', '#6d9bb3'])
    canvas.rectangle(x + 64, 310, 8, 18, '#2f3439')
    canvas.panel(x + 150, 306, 14, 20, 3, '#f4f1ea')
    canvas.rectangle(x - 10, 326, 232, 13, tint(wood, 0.3))
    for (const leg of [x, x + 204]) canvas.rectangle(leg, 339, 7, 84, '#4a4642')
  }
  plant(canvas, dice, 612, 414, 150)
}

/** A long table for talks. */
export function drawMeetingRoom(canvas: Canvas, dice: SeededRandom): void {
  const { wall, wood } = room(canvas, dice)
  canvas.rectangle(0, 0, 640, FLOOR_TOP - 12, tint(wall, -0.06), 0.5)
  for (let x = 24; x < 300; x += 14) canvas.rectangle(x, 0, 7, FLOOR_TOP - 12, [tint(wood, 0.15), wood])
  canvas.panel(70, 88, 184, 112, 5, '#2f3439')
  canvas.rectangle(77, 95, 170, 98, ['#8fb9cc', '#5d8ba5'])
  for (const [bar, height] of [30, 48, 40, 66].entries())
    canvas.rectangle(98 + bar * 28, 184 - height, 18, height, '#ffffff', 0.7)
  roomWindow(canvas, dice, 350, 48, 240, 220)
  const cloth = dice.pick(FABRICS)
  for (const x of [130, 240, 350, 460]) canvas.panel(x, 268, 58, 84, 15, [tint(cloth, 0.15), cloth])
  canvas.ellipse(320, 446, 260, 12, '#2b2018', 0.2)
  for (const leg of [130, 496]) canvas.rectangle(leg, 352, 12, 92, '#4a4642')
  canvas.polygon([116, 326, 524, 326, 580, 360, 60, 360], [tint(wood, 0.35), tint(wood, 0.1)])
  canvas.rectangle(60, 360, 520, 9, tint(wood, -0.15))
  for (const x of [180, 300, 420]) canvas.polygon([x, 336, x + 34, 336, x + 38, 348, x - 4, 348], '#fbfaf6')
  hangingLamps(canvas, dice, [220, 320, 420], 66)
}
