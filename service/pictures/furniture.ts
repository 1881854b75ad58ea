/*
 * Draws a room and single pieces of furniture onto a scene 640 wide and 480 high, where y grows
 * downward and the floor begins at FLOOR_TOP. Later shapes cover earlier ones, so a scene is built
 * from back to front: the room first, then what hangs on the wall, then what stands nearer the
 * viewer. Colours and small variations come from the dice handed in, so the order of the draws
 * decides which value goes where. The wood that room returns can be passed on to shelves to match
 * the floor.
 */
import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, type Paint, placed, tint } from './canvas'

export const FABRICS = ['#4f7a78', '#b5654a', '#5b6b8c', '#8a9a6b', '#7b5c7e', '#d09a4e', '#68737d', '#c98b83'] as const
export const FLOOR_TOP = 340
const WALLS = ['#efe9df', '#e2e7e4', '#ebe4ea', '#dde6ee', '#f2e8da', '#d5ded3', '#ecd9cd', '#c9d3cd'] as const
const WOODS = ['#c99b6b', '#b98556', '#d9b88c', '#a87549', '#8d6a4f'] as const
const DAYLIGHT: Paint = ['#b7dcf1', '#f6fbfd']

interface Room {
  wall: string
  wood: string
}

/** A wall and a wooden floor that runs away from the viewer. */
export function room(canvas: Canvas, dice: SeededRandom): Room {
  const [wall, wood] = [dice.pick(WALLS), dice.pick(WOODS)]
  canvas.rectangle(0, 0, 640, FLOOR_TOP, [tint(wall, 0.35), wall])
  canvas.rectangle(0, FLOOR_TOP, 640, 140, [tint(wood, 0.22), wood])
  // Board joints spread from the wall towards the viewer: a joint at x 280 on the lower edge meets
  // the wall at 298, one at 360 meets it at 342. The range runs far past 0 and 640 because the
  // upper ends are pulled in to 55 per cent of their distance from the centre, and the corners by
  // the wall would otherwise stay bare.
  for (let x = -600; x < 1240; x += 80) canvas.line([320 + (x - 320) * 0.55, FLOOR_TOP, x, 480], 1.5, tint(wood, -0.16))
  canvas.rectangle(0, FLOOR_TOP - 12, 640, 12, tint(wall, 0.7))
  canvas.rectangle(0, FLOOR_TOP, 640, 5, tint(wood, -0.3), 0.35)
  return { wall, wood }
}

/** A window with its view, and the light that it throws on the floor. */
export function roomWindow(
  canvas: Canvas,
  dice: SeededRandom,
  x: number,
  y: number,
  width: number,
  height: number,
): void {
  canvas.rectangle(x - 9, y - 9, width + 18, height + 18, '#ffffff')
  canvas.rectangle(x, y, width, height, DAYLIGHT)
  if (dice.chance(0.5)) {
    // Houses are at most 24 wide on a step of 26, which leaves a gap of 2. The last one is cut at
    // the window's edge, and a remainder of 8 or less gets none: at width 150 the sixth house
    // starts at 130 and is 20 wide.
    for (let house = x; house < x + width - 8; house += 26) {
      const rise = dice.between(0.18, 0.55) * height
      canvas.rectangle(house, y + height - rise, Math.min(24, x + width - house), rise, ['#9fb6c8', '#c3d2dc'], 0.8)
    }
  } else {
    const green = dice.pick(['#7fa873', '#95b27f', '#6d9a84'])
    canvas.mound(x + width * 0.3, y + height, width * 0.29, height * 0.34, green, 0.8)
    canvas.mound(x + width * 0.72, y + height, width * 0.27, height * 0.48, tint(green, -0.12), 0.8)
  }
  // One bar fewer than there are panes of about 76. Width 150 rounds to 2 panes and gets one bar
  // in the middle; a width below 114 gets none.
  for (let bar = 1; bar < Math.round(width / 76); bar++)
    canvas.rectangle(x + (width * bar) / Math.round(width / 76) - 3, y, 6, height, '#ffffff')
  // A window that reaches down to within 20 of the floor gets no sill.
  if (y + height < FLOOR_TOP - 20) canvas.rectangle(x - 16, y + height + 7, width + 32, 9, '#f4f1ea')
  // The patch of light slants to the right and widens from width - 20 to width + 24. It is
  // translucent, so the floor has to be there already.
  canvas.polygon(
    [x + 12, FLOOR_TOP + 6, x + width - 8, FLOOR_TOP + 6, x + width + 74, 470, x + 50, 470],
    '#fff6df',
    0.26,
  )
}

export function curtains(canvas: Canvas, dice: SeededRandom, x: number, width: number): void {
  const cloth = tint(dice.pick(FABRICS), 0.55)
  canvas.rectangle(x - 44, 34, width + 88, 5, '#6d5b4b')
  // Both cloths overlap the window by 8 and hang 38 beyond it, so the window has to be drawn
  // first.
  for (const left of [x - 38, x + width - 8]) {
    canvas.rectangle(left, 38, 46, 300, [tint(cloth, 0.2), cloth])
    for (const fold of [10, 22, 34]) canvas.rectangle(left + fold, 38, 4, 300, tint(cloth, -0.14), 0.5)
  }
}

export function plant(canvas: Canvas, dice: SeededRandom, x: number, ground: number, size: number): void {
  const leaves = dice.pick(['#4f8a5b', '#66995a', '#3f7a63'])
  canvas.ellipse(x, ground, size * 0.22, size * 0.04, '#2b2018', 0.2)
  // Outer leaves come first and the upright one last, so that it lies in front.
  for (const lean of [-0.5, -0.25, 0.5, 0.25, 0]) {
    // The more a leaf leans, the lower it sits. With size 100 the upright leaf is centred 97 above
    // the ground and the outermost ones 72, at 32.5 to the side. Leaf tips therefore reach about
    // 117, more than size itself.
    const [leafX, leafY] = [x + lean * size * 0.65, ground - size * (0.97 - Math.abs(lean) * 0.5)]
    canvas.line([x, ground - size * 0.25, leafX, leafY], 3, leaves)
    canvas.ellipse(leafX, leafY, size * 0.11, size * 0.2, [tint(leaves, 0.25), leaves])
  }
  const [rim, foot, top] = [size * 0.16, size * 0.12, ground - size * 0.3]
  // Drawn last, because the stems start at 0.25 of the size, below the rim at 0.3, and the pot has
  // to hide their ends.
  canvas.polygon([x - rim, top, x + rim, top, x + foot, ground, x - foot, ground], ['#efe4d4', '#c8b59b'])
}

export function painting(
  canvas: Canvas,
  dice: SeededRandom,
  x: number,
  y: number,
  width: number,
  height: number,
): void {
  // The shadow shows only to the right and below, where it sticks out past the frame.
  canvas.rectangle(x - 3, y - 1, width + 12, height + 12, '#2b2018', 0.12)
  canvas.rectangle(x - 5, y - 5, width + 10, height + 10, dice.pick(['#3d3a36', '#b98556', '#f8f6f1']))
  canvas.rectangle(x, y, width, height, '#faf6ee')
  // Taking two entries from one shuffle keeps the colours different, which two separate picks
  // would not.
  const [first, second] = dice.shuffle(FABRICS)
  if (dice.chance(0.5)) {
    // Both radii come from the width, so these are circles. They stay inside the picture as long
    // as the width is at most 1.75 times the height.
    canvas.ellipse(x + width * 0.4, y + height * 0.42, width * 0.24, width * 0.24, first!, 0.85)
    canvas.ellipse(x + width * 0.62, y + height * 0.62, width * 0.2, width * 0.2, second!, 0.7)
  } else {
    canvas.ellipse(x + width * 0.62, y + height * 0.32, width * 0.14, width * 0.14, '#e0a95a')
    canvas.mound(x + width * 0.38, y + height, width * 0.38, height * 0.42, first!, 0.85)
    // Offsets count from the lower right corner and are scaled by the width: at width 100 the peak
    // lies 24 to the left and 60 up.
    canvas.polygon(placed(x + width, y + height, [-0.6, 0, -0.24, -0.6, 0, -0.25, 0, 0], width), second!, 0.8)
  }
}

/**
 * Here x is the centre, not the left edge as in curtains. The width has to be more than 28, or the
 * inner ellipse has no radius left.
 */
export function rug(canvas: Canvas, dice: SeededRandom, x: number, width: number): void {
  const colour = tint(dice.pick(FABRICS), 0.6)
  canvas.ellipse(x, 428, width / 2, 36, colour, 0.9)
  canvas.ellipse(x, 428, width / 2 - 14, 29, tint(colour, 0.35), 0.8)
}

/** As wide as its seats. */
export function sofa(canvas: Canvas, dice: SeededRandom, x: number, seats: number): void {
  const cloth = dice.pick(FABRICS)
  // Two seats give 320. The arms stick out another 20 on both sides, so such a sofa takes up 360,
  // starting at x - 20.
  const width = seats * 148 + 24
  canvas.ellipse(x + width / 2, 392, width / 2 + 22, 10, '#2b2018', 0.22)
  for (const leg of [x + 4, x + width - 12]) canvas.rectangle(leg, 380, 8, 14, '#6d5038')
  canvas.panel(x, 252, width, 92, 22, [tint(cloth, 0.16), cloth])
  for (const arm of [x - 20, x + width - 26])
    canvas.panel(arm, 288, 46, 98, 18, [tint(cloth, 0.04), tint(cloth, -0.16)])
  for (let seat = 0; seat < seats; seat++) {
    canvas.panel(x + 14 + seat * 148, 320, 144, 54, 14, [tint(cloth, 0.26), tint(cloth, 0.04)])
    const cushion = tint(dice.pick(FABRICS), dice.pick([0, 0.35]))
    // The first cushion sits close to the left arm, the others to the right of their seat's
    // middle.
    canvas.panel(x + (seat === 0 ? 34 : 66 + seat * 148), 278, 56, 54, 13, [tint(cushion, 0.16), cushion])
  }
}

/**
 * Its feet stand at 420, lower than the sofa's at 394, so it belongs in front and is drawn after
 * it.
 */
export function armchair(canvas: Canvas, dice: SeededRandom, x: number): void {
  const cloth = dice.pick(FABRICS)
  canvas.ellipse(x + 62, 420, 74, 9, '#2b2018', 0.22)
  for (const leg of [x + 14, x + 104]) canvas.rectangle(leg, 396, 6, 24, '#6d5038')
  canvas.panel(x + 8, 262, 108, 120, 30, [tint(cloth, 0.18), cloth])
  canvas.panel(x + 10, 344, 104, 56, 16, [tint(cloth, 0.3), tint(cloth, 0.06)])
  for (const arm of [x - 6, x + 98]) canvas.panel(arm, 318, 32, 84, 15, [tint(cloth, 0.04), tint(cloth, -0.16)])
}

export function coffeeTable(canvas: Canvas, x: number): void {
  for (const leg of [x - 52, x + 46]) canvas.rectangle(leg, 424, 6, 36, '#7d6048')
  // The top covers the upper ends of the legs, and the things on it follow.
  canvas.ellipse(x, 424, 84, 17, ['#f5e7d3', '#cfae86'])
  canvas.panel(x - 30, 408, 40, 7, 2, '#b5654a')
  canvas.panel(x - 26, 402, 36, 7, 2, '#f4f1ea')
  canvas.panel(x + 22, 396, 14, 22, 5, ['#dfe9ec', '#a9c0c8'])
}

export function floorLamp(canvas: Canvas, x: number, ground: number): void {
  canvas.ellipse(x, ground, 22, 5, '#3d3a36')
  canvas.rectangle(x - 2, ground - 226, 4, 226, '#3d3a36')
  canvas.ellipse(x, ground - 226, 66, 58, '#fff1c9', 0.3)
  // The shade reaches 14 below the top of the pole and hides its end.
  canvas.polygon(placed(x, ground, [-20, -262, 20, -262, 36, -212, -36, -212]), ['#fff6dc', '#f4d79a'])
}

/** Books and small things on shelves. */
export function shelves(canvas: Canvas, dice: SeededRandom, wood: string, x: number, width: number): void {
  canvas.rectangle(x, 60, width, 292, [tint(wood, 0.1), tint(wood, -0.14)])
  // Five shelves, from 68 to 292, each 49 high with 7 of the case left between them.
  for (let top = 68; top < 320; top += 56) {
    canvas.rectangle(x + 7, top, width - 14, 49, tint(wood, -0.4), 0.75)
    // The loop has no step of its own: both branches must move item on, or it would not end.
    for (let item = x + 12; item < x + width - 24;) {
      if (dice.chance(0.18)) {
        canvas.ellipse(item + 11, top + 37, 10, 12, dice.pick(['#e9ddcc', '#66995a', '#c97b4a']))
        item += 28
        continue
      }
      const [thick, height] = [dice.whole(5, 10), dice.whole(28, 43)]
      // Subtracting the height from the shelf's lower edge makes books of different heights stand
      // on one line.
      canvas.rectangle(item, top + 49 - height, thick, height, tint(dice.pick(FABRICS), dice.pick([0, 0.25, 0.5])))
      item += thick + 1
    }
  }
}

export function hangingLamps(canvas: Canvas, dice: SeededRandom, xs: readonly number[], bottom: number): void {
  // Picked once, before the loop, so that all lamps in the row match.
  const shade = dice.pick(FABRICS)
  for (const x of xs) {
    canvas.rectangle(x - 1, 0, 2, bottom - 26, '#3d3a36')
    canvas.ellipse(x, bottom, 34, 22, '#fff1c9', 0.35)
    canvas.mound(x, bottom, 25, 27, [tint(shade, 0.2), shade])
  }
}
