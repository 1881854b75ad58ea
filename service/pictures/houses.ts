/*
 * Paints three complete pictures of houses, each from back to front: sky, hills and trees, then
 * the building, then the lawn and what lies on it. The number that sky returns is kept as lamps
 * and passed to the panes, so the windows of one picture share the same light. Buildings are
 * measured upward from GROUND, which means that heights are subtracted. Because later shapes cover
 * earlier ones, the order of the calls is part of the drawing.
 */
import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, placed, tint } from './canvas'
import { ROOFS, WALLS, bushes, hills, lawn, pane, sky, tree } from './scenery'

/**
 * Foot of the houses and the line at which the lawn is drawn; y grows downward.
 */
const GROUND = 402

/** A family house with a hipped roof behind a white fence. */
export function drawFamilyHouse(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  hills(canvas, dice, 290, '#9db784')
  for (const x of [52, 580, dice.between(110, 150)]) tree(canvas, dice, x, GROUND - 8, dice.between(150, 230))
  const [wall, roof] = [dice.pick(WALLS), dice.pick(ROOFS)]
  const [left, width, height] = [158, dice.between(300, 340), dice.between(128, 146)]
  const top = GROUND - height
  const peak = top - dice.between(86, 116)
  // The chimney starts where the ridge ends and reaches down to peak + 76. The roof, drawn later,
  // hides its foot along the slope.
  canvas.rectangle(left + width * 0.72, peak - 14, 24, 90, ['#a8735f', '#7f5344'])
  canvas.rectangle(left, top, width, height, [tint(wall, 0.3), wall])
  // Both eaves and ridge are half widths, measured from the middle; the eaves hang 26 over the
  // wall. Width 320 gives eaves 186 and ridge 70.4.
  const [middle, eaves] = [left + width / 2, width / 2 + 26]
  const [ridge, rise] = [width * 0.22, top + 6 - peak]
  canvas.polygon(placed(middle, top + 6, [-eaves, 0, -ridge, -rise, ridge, -rise, eaves, 0]), [tint(roof, 0.16), roof])
  for (let row = 14; row < rise; row += 14) {
    // The half width grows in a straight line from the ridge to the eaves, less 4 to stay inside
    // the slopes. With ridge 70.4, eaves 186 and rise 100, the row at 50 gets 124.2.
    const half = ridge + ((eaves - ridge) * row) / rise - 4
    canvas.rectangle(middle - half, peak + row, half * 2, 1.5, tint(roof, -0.25), 0.5)
  }
  canvas.rectangle(left - 26, top + 4, width + 52, 7, tint(roof, -0.35))
  // The small gable stands in front of the roof, so it comes after the rows of tiles, and its own
  // roof line then covers its upper edges.
  canvas.polygon(placed(middle, top, [-38, -10, -38, -40, 0, -72, 38, -40, 38, -10]), tint(wall, 0.35))
  canvas.line(placed(middle, top, [-46, -33, 0, -73, 46, -33]), 7, tint(roof, -0.2))
  pane(canvas, dice, lamps, middle - 17, top - 42, 34, 28)
  const door = left + width * dice.pick([0.42, 0.5, 0.58])
  for (const x of [left + 24, left + width - 88]) {
    // Both shutters are one wide rectangle. The white frame covers the middle and leaves 10
    // visible on either side.
    canvas.rectangle(x - 14, top + 36, 92, 54, tint(roof, 0.1))
    canvas.rectangle(x - 4, top + 34, 72, 58, '#fdfcf9')
    pane(canvas, dice, lamps, x, top + 38, 64, 50)
    canvas.rectangle(x + 31, top + 38, 3, 50, '#fdfcf9')
    canvas.rectangle(x, top + 92, 64, 9, '#9c6b47')
    bushes(canvas, dice, x + 8, x + 60, top + 94)
  }
  canvas.rectangle(door - 26, GROUND - 92, 54, 92, '#fdfcf9')
  canvas.rectangle(door - 20, GROUND - 86, 42, 86, [tint(roof, 0.1), tint(roof, -0.15)])
  canvas.ellipse(door + 14, GROUND - 42, 3, 3, '#f3d27a')
  // The lawn follows the house and comes before the path, bushes and fence that lie on it.
  lawn(canvas, GROUND)
  canvas.polygon([door - 22, GROUND, door + 22, GROUND, door + 96, 480, door - 76, 480], ['#e3d8c4', '#c6b69c'])
  bushes(canvas, dice, left + 4, door - 40, GROUND + 4)
  for (let x = 8; x < 640; x += 22)
    if (Math.abs(x - door) > 70) canvas.panel(x, GROUND + 28, 10, 44, 4, '#faf7f1', 0.95)
  for (const y of [GROUND + 40, GROUND + 58]) {
    canvas.rectangle(0, y, door - 66, 4, '#faf7f1')
    // The width of 640 simply runs past the right edge, which saves working out the rest.
    canvas.rectangle(door + 84, y, 640, 4, '#faf7f1')
  }
}

/** A house like a barn: a steep gable with a wall of glass. */
export function drawBarnHouse(canvas: Canvas, dice: SeededRandom): void {
  // The lower limit of 0.25 stays under the 0.28 tested for the glass front, so it cannot switch
  // that glow on by itself.
  const lamps = Math.max(0.25, sky(canvas, dice))
  hills(canvas, dice, 300, '#93b080')
  for (const x of [40, 98, 590]) tree(canvas, dice, x, GROUND - 6, dice.between(150, 240))
  const cladding = dice.pick(['#3f474f', '#7a5a48', '#f3efe8', '#5f6b66'])
  const wood = dice.pick(['#c99b6b', '#b98556'])
  const roof = dice.pick(['#4a525b', '#59616a', '#6b4f42'])
  const [middle, end, eaves] = [255, 590, GROUND - 132]
  canvas.rectangle(360, eaves, 220, 132, [tint(cladding, 0.1), tint(cladding, -0.12)])
  // The roof starts at 126, the height of the gable's tip, and the gable drawn afterwards covers
  // its left part.
  canvas.polygon([middle, 126, end - 80, 134, end + 12, eaves + 6, 370, eaves + 6], [tint(roof, 0.16), roof])
  for (const x of [384, 482]) pane(canvas, dice, lamps, x, eaves + 34, 74, 98)

  // Offsets from the middle of the gable's foot. Scaling them keeps the foot on the ground while
  // sides and tip move inward: half widths of 105, 88.2 and 79.8 for cladding, wood and glass.
  const gable = [-105, 0, -105, -132, 0, -276, 105, -132, 105, 0]
  canvas.polygon(placed(middle, GROUND, gable), [tint(cladding, 0.14), cladding])
  canvas.polygon(placed(middle, GROUND, gable, 0.84), [wood, tint(wood, -0.16)])
  const glass = placed(middle, GROUND, gable, 0.76)
  if (lamps > 0.28) canvas.glowing(() => canvas.polygon(glass, ['#ffdf9a', '#f6c987']))
  else canvas.polygon(glass, ['#b5d6e6', '#6b98b3'])
  // The side bars are shorter because the glass slopes: 42 from the middle it is about 152 high,
  // at its tip about 210.
  for (const [side, height] of [150, 204, 150].entries())
    canvas.rectangle(middle - 42 + side * 40, GROUND - height, 4, height, cladding)
  canvas.rectangle(middle - 79, eaves + 30, 158, 6, cladding)
  canvas.line(placed(middle, GROUND, [-119, -120, 0, -280, 119, -120]), 10, tint(roof, -0.15))
  lawn(canvas, GROUND)
  canvas.polygon([134, GROUND, end, GROUND, end + 24, GROUND + 26, 100, GROUND + 26], ['#d8b78f', '#b98f63'])
  for (let x = 150; x < end; x += 30) canvas.line([x, GROUND, x - 14, GROUND + 26], 1.5, '#8d6a4f')
  bushes(canvas, dice, end + 10, 640, GROUND + 12)
  bushes(canvas, dice, 0, 110, GROUND + 12)
}

/** A white villa of two storeys with a flat roof, and a pool before it. */
export function drawVilla(canvas: Canvas, dice: SeededRandom): void {
  // Keeps lamps at 0.2 or more, whatever the sky gives.
  const lamps = Math.max(0.2, sky(canvas, dice))
  hills(canvas, dice, 286, '#a3ba8d')
  for (const x of [34, 600, 556]) tree(canvas, dice, x, GROUND - 10, dice.between(170, 250))
  const wall = dice.pick(['#f8f5ef', '#eceff0', '#f0e7da'])
  const accent = dice.pick(['#b98556', '#6b7680', '#9c6b47', '#c98f6a'])
  const top = GROUND - 232
  canvas.rectangle(92, GROUND - 118, 420, 118, [tint(wall, 0.2), tint(wall, -0.06)])
  canvas.rectangle(80, GROUND - 126, 468, 13, wall)
  canvas.rectangle(80, GROUND - 114, 468, 4, '#2b3440', 0.25)
  canvas.rectangle(210, top, 290, 112, [tint(wall, 0.3), wall])
  canvas.rectangle(200, top - 10, 320, 13, wall)
  canvas.rectangle(200, top + 3, 320, 4, '#2b3440', 0.2)
  // Covers the right end of the upper wall, so the slats and the window at 418 have to follow it.
  canvas.rectangle(392, top + 5, 108, 107, [accent, tint(accent, -0.16)])
  for (let x = 400; x < 500; x += 12) canvas.rectangle(x, top + 5, 2, 107, tint(accent, -0.3), 0.6)
  for (const x of [228, 308]) pane(canvas, dice, lamps, x, top + 24, 74, 86)
  pane(canvas, dice, lamps, 418, top + 36, 58, 48)
  // The glass railing stands on the lower roof, in the space left of the upper storey.
  canvas.rectangle(96, GROUND - 154, 112, 28, '#dcecf2', 0.55)
  canvas.rectangle(96, GROUND - 156, 112, 3, '#8b959e')
  canvas.rectangle(104, GROUND - 110, 92, 110, [accent, tint(accent, -0.16)])
  for (const x of [212, 290, 368]) pane(canvas, dice, lamps, x, GROUND - 104, 74, 104)
  canvas.rectangle(456, GROUND - 92, 44, 92, ['#55606a', '#39424b'])
  // A post under the part of the roof that extends beyond the wall's end at 512.
  canvas.rectangle(536, GROUND - 114, 8, 114, tint(wall, -0.2))
  lawn(canvas, GROUND)
  canvas.rectangle(60, GROUND, 520, 14, ['#ece6da', '#d3cbbb'])
  // The rim is a larger shape under the water, with 5 showing at the far side and 24 at the near
  // corners.
  canvas.polygon([150, GROUND + 22, 480, GROUND + 22, 540, GROUND + 70, 90, GROUND + 70], '#f1ece2')
  canvas.polygon([162, GROUND + 27, 468, GROUND + 27, 516, GROUND + 64, 114, GROUND + 64], ['#7fd0de', '#37a3bd'])
  // The index moves each ripple 8 further down, while the list gives its left edge.
  for (const [wave, x] of [330, 220, 400].entries())
    canvas.rectangle(x, GROUND + 35 + wave * 8, 46, 2.5, '#ffffff', 0.5)
  bushes(canvas, dice, 0, 70, GROUND + 18)
  bushes(canvas, dice, 570, 640, GROUND + 18)
}
