/*
 * Paints four outdoor scenes: a block of flats, a house, a building plot and a shop. Each starts
 * with sky, which fills the whole canvas and would wipe out anything drawn before it. The scenes
 * then work forward from hills or distant blocks to the building and the ground before it, with
 * later shapes covering earlier ones. The dice pick colours, sizes and positions, and most other
 * measures are taken from a few values fixed at the start of a scene, such as ground, left and
 * top.
 */
import { type Dice } from '../seed/dice'
import { type Canvas, type Paint, type Point, tint } from './canvas'

const SKIES: readonly Paint[] = [
  ['#7db9e8', '#e6f3fb'],
  ['#9ec9e6', '#fdf1dc'],
  ['#f2b48a', '#fbe7d2'],
  ['#6fa5d8', '#dcecf8'],
]
const WALLS = ['#e9dccb', '#d9e0e3', '#efe6d8', '#c9b8a4', '#e3c9b0', '#f3efe8', '#b9c7c4', '#d8a58a']
const ROOFS = ['#8c4a3a', '#5b5f68', '#a3573f', '#3f4a56', '#7a5a48']
const LEAVES = ['#5d8f57', '#4d7f5a', '#78a35c', '#8aa84f', '#c79a4b']
/**
 * Paint shared by the unlit windows of the buildings.
 */
const GLASS: Paint = ['#9cc4da', '#5f8aa6']

function sky(canvas: Canvas, dice: Dice): void {
  canvas.rectangle(0, 0, canvas.width, canvas.height, dice.pick(SKIES))
  const sunX = dice.between(80, 560)
  // A faint halo first, then the smaller and stronger disc over it.
  canvas.ellipse(sunX, 80, 60, 60, '#fff8e0', 0.35)
  canvas.ellipse(sunX, 80, 34, 34, '#fffbea', 0.9)
  for (let count = dice.whole(1, 3); count > 0; count--) {
    const [x, y] = [dice.between(40, 600), dice.between(50, 150)]
    // A cloud is three overlapping flat ellipses around one point; the middle puff has a radius of
    // 42 across and 19.6 up.
    for (const [dx, dy, radius] of [[-34, 6, 20], [0, 0, 28], [32, 6, 22]] as const) canvas.ellipse(x + dx, y + dy, radius * 1.5, radius * 0.7, '#ffffff', 0.65) // prettier-ignore
  }
}

function tree(canvas: Canvas, dice: Dice, x: number, ground: number, size: number): void {
  const leaves = dice.pick(LEAVES)
  canvas.rectangle(x - size * 0.06, ground - size * 0.5, size * 0.12, size * 0.5, '#7a5c43')
  // The crown covers the top of the trunk. At size 100 the trunk ends 50 above the ground, while
  // the crown spans 35 to 115, so a tree is taller than its size.
  canvas.ellipse(x, ground - size * 0.75, size * 0.32, size * 0.4, [tint(leaves, 0.18), tint(leaves, -0.12)])
  canvas.ellipse(x - size * 0.12, ground - size * 0.85, size * 0.15, size * 0.16, tint(leaves, 0.3), 0.5)
}

function hills(canvas: Canvas, dice: Dice, y: number, colour: string): void {
  const phase = dice.between(0, 6)
  // There are 33 points for 32 steps, so the last one lands exactly on the right edge.
  const ridge = Array.from({ length: 33 }, (_, step): Point => {
    const x = (step * canvas.width) / 32
    // Two waves of different length keep the ridge from looking regular. Together they move it by
    // at most 25, so a y of 290 stays between 265 and 315.
    return [x, y + 16 * Math.sin(x / 95 + phase) + 9 * Math.sin(x / 41 + phase * 2)]
  })
  // The two lower corners close the shape, which fills everything down to the bottom of the
  // canvas.
  canvas.polygon([...ridge, [canvas.width, canvas.height], [0, canvas.height]], [colour, tint(colour, -0.15)])
}

export function drawFacade(canvas: Canvas, dice: Dice): void {
  sky(canvas, dice)
  // The step is drawn anew on each pass, so distant blocks may overlap or leave gaps. At 300 high
  // they reach at least 470, below the ground line, and the lawn hides their feet.
  for (let x = -20; x < 640; x += dice.whole(60, 110)) {
    canvas.rectangle(x, dice.between(170, 290), dice.between(50, 100), 300, '#b9c6d3', 0.55)
  }
  const ground = 410
  const [columns, floors] = [dice.whole(4, 6), dice.whole(4, 6)]
  // Five columns give a width of 364. A cell is 68 wide and holds a window of 40, which leaves 28
  // between windows.
  const [width, height] = [columns * 68 + 24, floors * 54 + 24]
  const [left, top] = [320 - width / 2 + dice.between(-40, 40), ground - height]
  const wall = dice.pick(WALLS)
  const accent = dice.pick(ROOFS)
  canvas.rectangle(left, top, width, height, [tint(wall, 0.15), wall])
  // A darker strip on the right, starting 10 lower, reads as the side wall of the building.
  canvas.rectangle(left + width, top + 10, 26, height - 10, tint(wall, -0.25))
  canvas.rectangle(left - 6, top - 8, width + 32, 10, accent)
  // Balconies fill this column and its mirror image. Of five columns, 1 also gives 3, while 2 is
  // its own mirror and gives a single row.
  const balconyColumn = dice.whole(0, columns - 1)
  for (let floor = 0; floor < floors; floor++) {
    for (let column = 0; column < columns; column++) {
      const [x, y] = [left + 24 + column * 68, top + 20 + floor * 54]
      // Floor 0 is the top one, so the door is on the last. With an even number of columns it sits
      // just right of the middle: column 2 of 4.
      const isDoor = floor === floors - 1 && column === Math.floor(columns / 2)
      canvas.rectangle(x - 3, y - 3, 46, isDoor ? 60 : 40, tint(wall, 0.5))
      // The door's height of 57 brings it to 1 above the ground. Windows are lit with a chance of
      // one in five, and the door takes no draw for that.
      canvas.rectangle(x, y, 40, isDoor ? 57 : 34, isDoor ? accent : dice.chance(0.2) ? ['#fbe3a6', '#e9c274'] : GLASS)
      canvas.rectangle(x + 19, y, 2, isDoor ? 57 : 34, tint(wall, 0.5))
      if (!isDoor && (column === balconyColumn || column === columns - 1 - balconyColumn)) {
        canvas.rectangle(x - 8, y + 20, 56, 18, accent, 0.85)
        canvas.rectangle(x - 10, y + 36, 60, 4, tint(accent, -0.3))
      }
    }
  }
  canvas.rectangle(0, ground, 640, 80, ['#a8b58c', '#8a9a74'])
  canvas.rectangle(0, ground + 34, 640, 40, '#9b9da3')
  // The trees are drawn last and so stand in front of the building.
  for (const x of [dice.between(20, 90), dice.between(540, 620), dice.between(100, 160)])
    tree(canvas, dice, x, ground + 12, dice.between(100, 170))
}

export function drawHouse(canvas: Canvas, dice: Dice): void {
  sky(canvas, dice)
  hills(canvas, dice, 290, '#9db784')
  const ground = 400
  for (const x of [60, 570, dice.between(120, 160)]) tree(canvas, dice, x, ground - 10, dice.between(130, 210))
  const wall = dice.pick(WALLS)
  const roof = dice.pick(ROOFS)
  const [left, width, height] = [170, dice.between(270, 320), dice.between(125, 150)]
  const top = ground - height
  const peak = top - dice.between(80, 120)
  // Comes before the roof, which then covers its lower part.
  canvas.rectangle(left + width * 0.72, peak + 8, 24, 70, tint(roof, -0.25))
  canvas.rectangle(left, top, width, height, [tint(wall, 0.25), wall])
  canvas.polygon([[left - 24, top + 6], [left + width * 0.3, peak], [left + width * 0.72, peak], [left + width + 24, top + 6]], [tint(roof, 0.12), roof]) // prettier-ignore
  canvas.rectangle(left - 24, top + 4, width + 48, 6, tint(roof, -0.35))
  const dormer = left + width * 0.5
  canvas.polygon(
    [
      [dormer - 34, top - 14],
      [dormer, top - 58],
      [dormer + 34, top - 14],
    ],
    tint(wall, 0.2),
  )
  canvas.panel(dormer - 12, top - 38, 24, 22, 4, GLASS)
  const door = left + width * dice.pick([0.42, 0.5, 0.58])
  // Both windows are 60 wide and keep 24 from the ends of the wall.
  for (const x of [left + 24, left + width - 84]) {
    canvas.rectangle(x - 4, top + 34, 68, 56, '#fdfcf9')
    canvas.rectangle(x, top + 38, 60, 48, GLASS)
    canvas.rectangle(x + 29, top + 38, 3, 48, '#fdfcf9')
    canvas.rectangle(x - 6, top + 90, 72, 5, tint(wall, -0.3))
  }
  canvas.rectangle(door - 18, ground - 80, 38, 80, tint(roof, -0.1))
  canvas.ellipse(door + 13, ground - 38, 2.5, 2.5, '#f3d27a')
  canvas.rectangle(0, ground, 640, 80, ['#8fb56e', '#6f9a58'])
  canvas.polygon(
    [
      [door - 20, ground],
      [door + 22, ground],
      [door + 90, 480],
      [door - 70, 480],
    ],
    ['#d9cdb8', '#c6b69c'],
  )
  // Pickets close to the door are skipped to leave an opening for the path.
  for (let x = 8; x < 640; x += 22) if (Math.abs(x - door) > 70) canvas.panel(x, ground + 26, 9, 44, 4, '#f7f4ee', 0.9)
}

export function drawPlot(canvas: Canvas, dice: Dice): void {
  sky(canvas, dice)
  // The farther range is drawn first, and the nearer one, 30 lower, overlaps it.
  hills(canvas, dice, 225, '#a9bf97')
  hills(canvas, dice, 255, '#8fae74')
  for (let x = 10; x < 640; x += dice.whole(26, 60)) tree(canvas, dice, x, 276, dice.between(50, 95))
  // The field starts at 272, above the trees' ground at 276, and hides the feet of the trunks.
  canvas.rectangle(0, 272, 640, 208, dice.pick([['#a7c07a', '#7fa257'], ['#d3c07c', '#b39d57'], ['#96b873', '#6c9450']])) // prettier-ignore
  const lean = dice.between(-60, 60)
  // Only the far corners move with lean; the near ones stay put. The far side is 220 long and the
  // near side 470, which gives the depth.
  const parcel: Point[] = [[210 + lean, 300], [430 + lean, 300], [560, 440], [90, 440]] // prettier-ignore
  canvas.polygon(parcel, '#ffffff', 0.22)
  // The first corner is repeated to close the outline.
  canvas.line([...parcel, parcel[0]!], 3, '#fffdf5')
  for (const [x, y] of parcel) {
    // Each marker post reaches 2 below its corner, so it covers the joint of the outline.
    canvas.rectangle(x - 4, y - 34, 8, 36, '#c4553d')
    canvas.rectangle(x - 4, y - 24, 8, 8, '#ffffff')
  }
  canvas.polygon(
    [
      [0, 452],
      [640, 446],
      [640, 480],
      [0, 480],
    ],
    '#b7a98f',
  )
}

export function drawShop(canvas: Canvas, dice: Dice): void {
  sky(canvas, dice)
  const wall = dice.pick(WALLS)
  const accent = dice.pick([...ROOFS, '#2f6f62', '#b5533c', '#34557f'])
  canvas.rectangle(40, 60, 560, 350, [tint(wall, 0.15), wall])
  for (let x = 82; x < 560; x += 104) {
    canvas.rectangle(x - 5, 88, 66, 78, tint(wall, 0.5))
    canvas.rectangle(x, 93, 56, 68, GLASS)
    canvas.rectangle(x + 26, 93, 3, 68, tint(wall, 0.5))
  }
  canvas.rectangle(40, 186, 560, 36, tint(accent, -0.2))
  canvas.panel(230, 193, 180, 22, 6, '#fdf6e3', 0.9)
  canvas.rectangle(62, 240, 516, 170, tint(accent, -0.35))
  // Each choice lies within one of the three display windows below, such as 300 to 364 within 236
  // to 404. The door is drawn after them and replaces part of that display.
  const door = dice.pick([90, 300, 480])
  for (const [x, width] of [
    [74, 150],
    [236, 168],
    [416, 150],
  ] as const) {
    canvas.rectangle(x, 256, width, 146, ['#f7e7c0', '#cfae78'])
    // Goods are 22 wide on a step of 34, and both window widths hold four. Their lower ends lie
    // between 362 and 402, the latter being the window's lower edge.
    for (let item = x + 14; item < x + width - 20; item += 34)
      canvas.panel(item, 346 - dice.between(0, 40), 22, 56, 5, dice.pick(LEAVES), 0.7)
  }
  canvas.rectangle(door, 256, 64, 154, tint(accent, 0.1))
  canvas.rectangle(door + 8, 266, 48, 108, GLASS)
  // Fifteen pairs of stripes make up the awning, which flares towards its foot. The next pair
  // starts at x + 36 and covers the end of the coloured stripe at x + 44, so the order from left
  // to right matters. The awning hangs over the tops of door and windows and therefore follows
  // them.
  for (let x = 50; x < 590; x += 36) {
    canvas.polygon(
      [
        [x + 6, 222],
        [x + 24, 222],
        [x + 22, 262],
        [x, 262],
      ],
      '#fdf9f0',
    )
    canvas.polygon(
      [
        [x + 24, 222],
        [x + 42, 222],
        [x + 44, 262],
        [x + 22, 262],
      ],
      accent,
    )
  }
  canvas.rectangle(0, 410, 640, 70, ['#c9c6c0', '#a9a6a1'])
  canvas.rectangle(0, 408, 640, 5, '#8f8c88')
}
