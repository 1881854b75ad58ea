/*
 * Paints five interiors, each a complete scene 640 wide and 480 high. All but the bathroom begin
 * with room, which lays down wall, floor and one window and returns the colours that the kitchen,
 * bedroom and office use again for matching parts; the bathroom tiles its own walls. Furniture
 * follows from back to front, since later shapes cover earlier ones. Where the window can be on
 * either side, its position is drawn first and the furniture is placed to suit it. Points are
 * given as pairs of x and y.
 */
import { type Dice } from '../seed/dice'
import { type Canvas, type Paint, tint } from './canvas'

const WALLS = ['#efe9df', '#e2e7e4', '#e9e2ea', '#dde6ee', '#f2e8da', '#d5ded3', '#ecd9cd']
const WOODS = ['#c99b6b', '#b98556', '#d9b88c', '#a87549', '#8d6a4f']
const FABRICS = ['#4f7a78', '#b5654a', '#5b6b8c', '#8a9a6b', '#7b5c7e', '#d09a4e', '#68737d']
const DAYLIGHT: Paint = ['#bfe0f2', '#f6fbfd']
const FLOOR_TOP = 340

/** Wall, wooden floor in perspective and a window with daylight. */
function room(canvas: Canvas, dice: Dice, windowX: number): { wall: string; wood: string } {
  const wall = dice.pick(WALLS)
  const wood = dice.pick(WOODS)
  canvas.rectangle(0, 0, 640, FLOOR_TOP, [tint(wall, 0.3), wall])
  canvas.rectangle(0, FLOOR_TOP, 640, 140, [tint(wood, 0.18), wood])
  // Joints fan out from the wall: one at x 40 on the lower edge meets the wall at 166. Starting at
  // -600 and ending beyond 640 fills the upper corners too, as the far ends are drawn in towards
  // 320.
  for (let x = -600; x < 1240; x += 80) canvas.line([[320 + (x - 320) * 0.55, FLOOR_TOP], [x, 480]], 1.5, tint(wood, -0.18)) // prettier-ignore
  canvas.rectangle(0, FLOOR_TOP - 12, 640, 12, tint(wall, 0.7))
  window(canvas, dice, windowX, 60, 150, 170)
  // Light from the window, shifted to the right and wider near the viewer. It lies over the
  // boards, so it has to come after them.
  canvas.polygon([[windowX + 10, FLOOR_TOP + 8], [windowX + 150, FLOOR_TOP + 8], [windowX + 240, 470], [windowX + 40, 470]], '#fff6df', 0.28) // prettier-ignore
  return { wall, wood }
}

/**
 * Within this module the name hides the browser's global window.
 */
function window(canvas: Canvas, dice: Dice, x: number, y: number, width: number, height: number): void {
  canvas.rectangle(x - 8, y - 8, width + 16, height + 16, '#ffffff')
  canvas.rectangle(x, y, width, height, DAYLIGHT)
  const green = dice.pick(['#7fa873', '#95b27f', '#6d9a84'])
  canvas.mound(x + width * 0.3, y + height, width * 0.28, height * 0.32, green, 0.75)
  canvas.mound(x + width * 0.72, y + height, width * 0.26, height * 0.45, tint(green, -0.12), 0.75)
  // The bar comes after the mounds so that it crosses the view.
  canvas.rectangle(x + width / 2 - 3, y, 6, height, '#ffffff')
  canvas.rectangle(x - 16, y + height + 6, width + 32, 8, '#f4f1ea')
}

function plant(canvas: Canvas, dice: Dice, x: number, ground: number, size: number): void {
  const leaves = dice.pick(['#4f8a5b', '#66995a', '#3f7a63'])
  for (const lean of [-0.5, -0.25, 0, 0.25, 0.5]) {
    canvas.line([[x, ground - size * 0.25], [x + lean * size * 0.6, ground - size * (0.95 - Math.abs(lean) * 0.5)]], 3, leaves) // prettier-ignore
    canvas.ellipse(x + lean * size * 0.65, ground - size * (0.97 - Math.abs(lean) * 0.5), size * 0.11, size * 0.2, [tint(leaves, 0.2), leaves]) // prettier-ignore
  }
  // The pot is drawn last to hide the lower ends of the stems, which start below its rim.
  canvas.polygon([[x - size * 0.16, ground - size * 0.3], [x + size * 0.16, ground - size * 0.3], [x + size * 0.12, ground], [x - size * 0.12, ground]], ['#e9ddcc', '#c8b59b']) // prettier-ignore
}

function painting(canvas: Canvas, dice: Dice, x: number, y: number, width: number, height: number): void {
  canvas.rectangle(x - 5, y - 5, width + 10, height + 10, '#3d3a36')
  canvas.rectangle(x, y, width, height, '#faf6ee')
  // The two colours are picked separately and can be the same. The radii follow width and height,
  // so the shapes stay inside a picture of any proportions.
  canvas.ellipse(x + width * 0.4, y + height * 0.45, width * 0.24, height * 0.26, dice.pick(FABRICS), 0.85)
  canvas.ellipse(x + width * 0.62, y + height * 0.6, width * 0.2, height * 0.2, dice.pick(FABRICS), 0.7)
}

export function drawLivingRoom(canvas: Canvas, dice: Dice): void {
  const windowX = dice.pick([50, 430])
  room(canvas, dice, windowX)
  // Start of the wall space beside the window. A window at 50 ends at 200, so the paintings hang
  // at 330 and 440; with the window at 430 they hang at 130 and 240.
  const free = windowX < 200 ? 270 : 70
  painting(canvas, dice, free + 60, 80, 80, 96)
  painting(canvas, dice, free + 170, 96, 62, 74)
  const sofa = dice.pick(FABRICS)
  // Left edge of the sofa, from which cushions, rug and table are measured. The sofa is 320 wide,
  // so seat + 160 is the common centre.
  const seat = dice.pick([120, 180, 240])
  canvas.ellipse(seat + 160, 428, 250, 34, tint(dice.pick(FABRICS), 0.6), 0.8)
  canvas.panel(seat, 254, 320, 90, 22, [tint(sofa, 0.14), sofa])
  canvas.panel(seat - 18, 290, 44, 100, 18, tint(sofa, -0.12))
  canvas.panel(seat + 294, 290, 44, 100, 18, tint(sofa, -0.12))
  // Two cushions of 142 with a gap of 4, drawn over the inner edges of the arms.
  canvas.panel(seat + 16, 318, 142, 56, 14, [tint(sofa, 0.22), tint(sofa, 0.05)])
  canvas.panel(seat + 162, 318, 142, 56, 14, [tint(sofa, 0.22), tint(sofa, 0.05)])
  canvas.panel(seat + 34, 282, 54, 50, 12, dice.pick(FABRICS))
  canvas.panel(seat + 226, 282, 54, 50, 12, tint(dice.pick(FABRICS), 0.35))
  canvas.ellipse(seat + 160, 424, 82, 17, ['#f5e7d3', '#cfae86'])
  canvas.rectangle(seat + 108, 430, 6, 34, '#7d6048')
  canvas.rectangle(seat + 206, 430, 6, 34, '#7d6048')
  // The plant goes where the sofa leaves room. At seat 180 the left arm begins at 162 and a plant
  // at 70 reaches about 144; at seat 120 the arm begins at 102, so the plant moves to the right.
  plant(canvas, dice, seat > 170 ? 70 : 580, 400, 170)
}

export function drawKitchen(canvas: Canvas, dice: Dice): void {
  const { wall, wood } = room(canvas, dice, 240)
  const front = dice.pick(['#f3f1ec', '#54706a', '#3f4f63', '#c9d2cb', '#9a6f55', '#e4d3bd'])
  // Goes over the lower edge of the window's sill, so the window has to be there first.
  canvas.rectangle(0, 236, 640, 104, tint(wall, 0.45))
  for (let x = 0; x < 640; x += 32) canvas.rectangle(x, 236, 1.5, 40, tint(wall, -0.1))
  // Two pairs of wall cupboards, from 10 to 214 and from 420 to 624, which leave the window
  // between 240 and 390 free.
  for (const [x, count] of [
    [10, 2],
    [420, 2],
  ] as const) {
    for (let each = 0; each < count; each++) {
      canvas.rectangle(x + each * 104, 40, 100, 130, [tint(front, 0.12), front])
      canvas.rectangle(x + each * 104 + 82, 140, 4, 20, '#d6b56f')
    }
  }
  // Six units with gaps of 3; the last ends at 639. The one at 428 carries the oven front drawn
  // below.
  for (let x = 0; x < 640; x += 107) {
    canvas.rectangle(x, 290, 104, 122, [front, tint(front, -0.08)])
    canvas.rectangle(x + 30, 304, 44, 4, '#d6b56f')
  }
  // The worktop overlaps the units by 1, so no gap shows between them.
  canvas.rectangle(0, 276, 640, 15, tint(wood, 0.15))
  canvas.rectangle(0, 412, 640, 10, '#4a4642')
  canvas.rectangle(428, 268, 92, 8, '#2d3136')
  canvas.rectangle(436, 318, 76, 70, ['#4c5258', '#2d3136'])
  canvas.line(
    [
      [310, 276],
      [310, 244],
      [330, 236],
      [340, 248],
    ],
    5,
    '#aeb6bc',
  )
  // Both shapes end at 276, the upper edge of the worktop, and so appear to stand on it.
  canvas.ellipse(120, 262, 22, 14, '#b5654a')
  canvas.ellipse(160, 258, 16, 18, '#d09a4e')
  // The lamps come last because they hang in front of the cupboards. Each shade gets its own pick,
  // so the two can differ.
  for (const x of [200, 440]) {
    canvas.rectangle(x - 1, 0, 2, 34, '#3d3a36')
    canvas.polygon(
      [
        [x - 12, 34],
        [x + 12, 34],
        [x + 26, 58],
        [x - 26, 58],
      ],
      dice.pick(FABRICS),
    )
  }
}

export function drawBedroom(canvas: Canvas, dice: Dice): void {
  const windowX = dice.pick([40, 450])
  const { wood } = room(canvas, dice, windowX)
  const cover = dice.pick(FABRICS)
  // Puts the bed on the side away from the window: with the window at 40 it starts at 240,
  // otherwise at 90.
  const left = windowX < 200 ? 240 : 90
  painting(canvas, dice, left + 110, 60, 90, 70)
  canvas.panel(left, 170, 310, 150, 16, [tint(wood, 0.1), tint(wood, -0.15)])
  // Mattress, pillows, cover and folded edge overlap in this order; the cover has to follow the
  // mattress or it would vanish beneath it.
  canvas.panel(left + 8, 262, 294, 150, 18, ['#ffffff', '#e9e6e0'])
  canvas.panel(left + 24, 236, 122, 60, 20, ['#ffffff', '#e4e7ec'])
  canvas.panel(left + 164, 236, 122, 60, 20, ['#ffffff', '#e4e7ec'])
  canvas.polygon(
    [
      [left + 8, 316],
      [left + 302, 316],
      [left + 326, 430],
      [left - 16, 430],
    ],
    [tint(cover, 0.18), cover],
  )
  canvas.polygon(
    [
      [left + 6, 312],
      [left + 304, 312],
      [left + 308, 334],
      [left + 2, 334],
    ],
    tint(cover, 0.5),
  )
  // The bedside tables stand 8 clear of the headboard. They end at 384, where the widening cover
  // has spread only about 6 past it on the left.
  for (const x of [left - 56, left + 318]) {
    canvas.rectangle(x, 318, 48, 66, [tint(wood, 0.12), wood])
    canvas.rectangle(x + 22, 284, 4, 34, '#7d6048')
    // The glow is drawn before the shade so that the shade stays bright.
    canvas.ellipse(x + 24, 276, 40, 34, '#fff1c9', 0.35)
    canvas.polygon(
      [
        [x + 12, 262],
        [x + 36, 262],
        [x + 44, 290],
        [x + 4, 290],
      ],
      '#fdf0d0',
    )
  }
}

export function drawBathroom(canvas: Canvas, dice: Dice): void {
  const tile = dice.pick(['#cfe0df', '#e8e3da', '#b9cdd6', '#d8dccb', '#e6d2c6'])
  // This wall ends at 350, not at FLOOR_TOP, and the floor below starts at the same height.
  canvas.rectangle(0, 0, 640, 350, [tint(tile, 0.25), tile])
  for (let x = 0; x <= 640; x += 40) canvas.rectangle(x, 0, 1.5, 350, '#ffffff', 0.7)
  for (let y = 10; y <= 350; y += 40) canvas.rectangle(0, y, 640, 1.5, '#ffffff', 0.7)
  canvas.rectangle(0, 350, 640, 130, [tint(tile, -0.25), tint(tile, -0.4)])
  // Both positions are chosen as a pair so that they cannot collide: the bath's rim covers 30 to
  // 370 with the washstand from 420 to 570, or 260 to 600 with the washstand from 50 to 200.
  const [tub, basin] = dice.chance(0.5) ? [40, 430] : [270, 60]
  canvas.panel(tub, 290, 320, 110, 44, ['#ffffff', '#dfe5e8'])
  canvas.panel(tub - 10, 282, 340, 20, 10, '#ffffff')
  canvas.line(
    [
      [tub + 40, 282],
      [tub + 40, 240],
      [tub + 66, 240],
    ],
    6,
    '#b3bcc3',
  )
  // The mirror's frame is an ellipse 7 larger than the glass. Its centre, basin + 65, is also that
  // of the washstand.
  canvas.ellipse(basin + 65, 150, 66, 78, '#8b6f55')
  canvas.ellipse(basin + 65, 150, 59, 71, ['#e9f4f8', '#b8d3de'])
  const wood = dice.pick(WOODS)
  canvas.rectangle(basin - 10, 292, 150, 96, [tint(wood, 0.15), wood])
  canvas.rectangle(basin - 10, 338, 150, 2, tint(wood, -0.3))
  canvas.panel(basin + 10, 266, 110, 30, 12, ['#ffffff', '#e3e8ea'])
  canvas.line(
    [
      [basin + 65, 266],
      [basin + 65, 246],
      [basin + 80, 246],
    ],
    5,
    '#b3bcc3',
  )
  const towel = dice.pick(FABRICS)
  canvas.rectangle(tub + 200, 130, 70, 5, '#b3bcc3')
  canvas.panel(tub + 208, 132, 54, 92, 4, [tint(towel, 0.2), towel])
  // With its ground at 284 the plant stands on the rim of the bath, which starts at 282.
  plant(canvas, dice, tub + 290, 284, 80)
}

export function drawOffice(canvas: Canvas, dice: Dice): void {
  const { wood } = room(canvas, dice, 60)
  // These two join the window that room has drawn at 60, with 30 between neighbours. Only the one
  // from room throws light on the floor.
  window(canvas, dice, 240, 60, 150, 170)
  window(canvas, dice, 420, 60, 150, 170)
  for (const x of [70, 350]) {
    // The chair comes first because it stands behind the desk; screen and desk top then cover
    // parts of it.
    canvas.panel(x + 70, 270, 70, 110, 16, dice.pick(FABRICS))
    canvas.rectangle(x + 18, 250, 96, 60, '#2f3439')
    canvas.rectangle(x + 23, 255, 86, 50, ['#a9cfe0', '#6d9bb3'])
    canvas.rectangle(x + 62, 310, 8, 18, '#2f3439')
    canvas.rectangle(x - 10, 326, 230, 12, tint(wood, 0.3))
    for (const leg of [x, x + 200]) canvas.rectangle(leg, 338, 7, 84, '#4a4642')
  }
  plant(canvas, dice, 610, 410, 150)
}
