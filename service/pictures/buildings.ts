/*
 * Paints three kinds of residential building on a 640 by 480 scene, from back to front: sky,
 * sometimes a skyline, the walls, then windows and trim, and last the ground with its plants or
 * street. Later shapes cover earlier ones, so the order of calls is part of the picture. `sky`
 * returns a lamp value that is handed on to each `pane`. All variety comes from `dice`, drawn in a
 * fixed sequence, so adding or moving one draw changes everything drawn after it for the same
 * seed.
 */
import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, arc, placed, tint } from './canvas'
import { ROOFS, WALLS, bushes, lawn, pane, sky, skyline, street, tree } from './scenery'

/** A block of flats with balconies, in a green yard. */
export function drawBlock(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  const ground = 412
  skyline(canvas, dice, ground)
  const [columns, floors] = [dice.whole(4, 6), dice.whole(4, 6)]
  // Columns are 70 wide and floors 56 high. Five columns and four floors give a front of 376 by
  // 244, which starts at x 132 before the random shift of up to 30.
  const [width, height] = [columns * 70 + 26, floors * 56 + 20]
  const [left, top] = [320 - width / 2 + dice.between(-30, 30), ground - height]
  const wall = dice.pick(WALLS)
  const accent = dice.pick(ROOFS)
  // The darker strip on the right is the side wall. The roof slab below is 40 wider than the front
  // so that it covers this strip too.
  canvas.rectangle(left + width, top + 10, 30, height - 10, tint(wall, -0.3))
  canvas.rectangle(left, top, width, height, [tint(wall, 0.2), wall])
  canvas.rectangle(left - 6, top - 9, width + 40, 11, accent)
  // `balcony` picks whether even or odd columns get balconies. The stairwell takes the middle:
  // column 2 of 4 or 5, column 3 of 6.
  const [balcony, stairs] = [dice.whole(0, 1), Math.floor(columns / 2)]
  canvas.rectangle(left + 20 + stairs * 70, top + 2, 52, height - 2, tint(accent, 0.25), 0.35)
  for (let floor = 0; floor < floors; floor++) {
    for (let column = 0; column < columns; column++) {
      const [x, y] = [left + 26 + column * 70, top + 18 + floor * 56]
      // Floors count from the top, so the last one is at street level. There the stairwell has the
      // entrance instead of a window, and its glass reaches down to `ground`.
      if (column === stairs && floor === floors - 1) {
        canvas.rectangle(x - 2, y - 2, 44, height - (y - top) + 2, tint(wall, 0.6))
        canvas.glowing(() => canvas.rectangle(x + 2, y + 4, 36, ground - y - 4, ['#ffe9b5', '#e0a95a']))
        canvas.rectangle(x - 12, y - 10, 64, 8, accent)
        continue
      }
      canvas.rectangle(x - 3, y - 3, 46, 42, tint(wall, 0.6))
      pane(canvas, dice, lamps, x, y, 40, 36)
      canvas.rectangle(x + 19, y, 2.5, 36, tint(wall, 0.6))
      // The stairwell never gets a balcony: with six columns and `balcony` 1, columns 1 and 5 have
      // one and column 3 doesn't. The railing is painted after the pane because it hides the
      // window's lower half.
      if (column !== stairs && column % 2 === balcony) {
        canvas.rectangle(x - 9, y + 41, 58, 8, '#1f2630', 0.18)
        canvas.rectangle(x - 9, y + 19, 58, 19, accent, 0.88)
        canvas.rectangle(x - 12, y + 37, 64, 5, tint(wall, 0.5))
      }
    }
  }
  lawn(canvas, ground)
  // The two hedges leave the stretch from 0.4 to 0.68 of the front free. The path to the entrance
  // falls inside it for each column count, for example at 0.47 to 0.52 with five columns.
  bushes(canvas, dice, left, left + width * 0.4, ground + 6)
  bushes(canvas, dice, left + width * 0.68, left + width, ground + 6)
  // The path widens from 20 at the door to 150 at the bottom edge, which gives the lawn depth.
  canvas.polygon([left + 36 + stairs * 70, ground, left + 56 + stairs * 70, ground, 400, 480, 250, 480], '#e3dccd')
  for (const x of [dice.between(10, 70), dice.between(570, 630)])
    tree(canvas, dice, x, ground + 26, dice.between(130, 190))
}

/** A row of old town houses, each with its own colour and gable. */
export function drawTownHouses(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  const ground = 420
  const colours = dice.shuffle(['#e2b77c', '#cf8f78', '#9db8b0', '#e8d6b4', '#b7a3b8', '#dba59a', '#a9bd97'])
  // The main house is the second or third. Even after two wide neighbours it starts at 326 and
  // ends at 568, so it is always fully in view.
  const main = dice.whole(1, 2)
  // Starting left of the canvas cuts the first house off at the edge, as if the row went on.
  let left = -46
  for (let house = 0; left < canvas.width; house++) {
    const columns = house === main ? 4 : dice.whole(2, 3)
    const [width, floors] = [columns * 56 + 18, house === main ? 4 : dice.whole(3, 4)]
    // Widths run from 130 to 242, so at most five houses fit before the right edge and the seven
    // colours don't repeat.
    drawTownHouse(canvas, dice, { left, width, columns, floors, ground, lamps, wall: colours[house % colours.length]! })
    left += width
  }
  street(canvas, ground)
}

/**
 * Measures in canvas pixels. `floors` includes the street-level one, and `ground` is the y where
 * the wall meets the street; the top is worked out from these two.
 */
interface TownHouse {
  left: number
  width: number
  columns: number
  floors: number
  ground: number
  lamps: number
  wall: string
}

function drawTownHouse(canvas: Canvas, dice: SeededRandom, house: TownHouse): void {
  const { left, width, columns, floors, ground, lamps, wall } = house
  // The street level takes 64 and each floor above it 66: four floors on ground 420 put the top at
  // 158.
  const top = ground - 64 - (floors - 1) * 66
  const middle = left + width / 2
  const trim = tint(wall, 0.6)
  const roof = dice.pick(ROOFS)
  if (dice.chance(0.5)) {
    // Three tiers of a stepped gable, each 24 higher and narrower than the last. They are 26 tall,
    // so they overlap by 2 and leave no seam.
    for (const [step, share] of [1, 0.7, 0.4].entries())
      canvas.rectangle(middle - (width * share) / 2, top - 24 * (step + 1), width * share, 26, [tint(wall, 0.25), wall])
    pane(canvas, dice, lamps, middle - 11, top - 40, 22, 28)
  } else {
    // `eaves` is the x of the right edge, while `ridge` is the y of the roof's top.
    const [eaves, ridge] = [left + width, top - 58]
    canvas.polygon([left, top, left + 16, ridge, eaves - 16, ridge, eaves, top], [tint(roof, 0.16), roof])
    for (const x of [left + width * 0.3, left + width * 0.7]) {
      canvas.polygon(placed(x, top, [-18, -12, -18, -36, 0, -52, 18, -36, 18, -12]), trim)
      pane(canvas, dice, lamps, x - 10, top - 36, 20, 22)
    }
  }
  // The wall comes after the roof so that it covers the lower edges of the gable or tiles.
  canvas.rectangle(left, top, width, ground - top, [tint(wall, 0.18), wall])
  canvas.rectangle(left - 2, top - 3, width + 4, 8, trim)
  for (let floor = 0; floor < floors - 1; floor++) {
    for (let column = 0; column < columns; column++) {
      const [x, y] = [left + 20 + column * 56, top + 18 + floor * 66]
      canvas.rectangle(x - 4, y - 4, 38, 52, trim)
      pane(canvas, dice, lamps, x, y, 30, 44)
      canvas.rectangle(x + 14, y, 2, 44, trim)
      canvas.rectangle(x, y + 15, 30, 2, trim)
      canvas.rectangle(x - 7, y + 47, 44, 4, tint(wall, -0.25))
      // Floor 0 is the topmost, so only that row gets the small pediments.
      if (floor === 0) canvas.polygon([x - 7, y - 5, x + 15, y - 13, x + 37, y - 5], trim)
    }
  }
  canvas.rectangle(left, ground - 66, width, 4, trim)
  canvas.rectangle(left, ground - 62, width, 62, tint(wall, -0.18))
  const door = dice.whole(0, columns - 1)
  for (let column = 0; column < columns; column++) {
    const x = left + 35 + column * 56
    // The half circle runs from the left side over the top to the right, and the two ground points
    // close it into a doorway 38 wide. Its centre lines up with the windows above, whose middle is
    // also at left + 35.
    const arch = [x - 19, ground, ...arc(x, ground - 32, 19, 19, 0.5, 1), x + 19, ground]
    // The door takes the light of the scene; the other arches are painted as glowing shop windows.
    if (column === door) canvas.polygon(arch, ['#7b563d', '#4f3728'])
    else canvas.glowing(() => canvas.polygon(arch, ['#ffe7b0', '#d79c55'], 0.9))
  }
  canvas.rectangle(left + width - 2, top, 2, ground - top, '#2b2f3a', 0.22)
}

/** New flats with tall windows, wood and green terraces. */
export function drawNewFlats(canvas: Canvas, dice: SeededRandom): void {
  const lamps = sky(canvas, dice)
  const ground = 410
  skyline(canvas, dice, ground)
  const wood = dice.pick(['#b98556', '#9c6b47', '#c99b6b', '#59636d'])
  const wall = dice.pick(['#f6f3ec', '#eef0f0', '#e6e0d6', '#3f474f'])
  const floors = dice.whole(4, 5)
  // Shuffling decides whether the taller part stands left or right. The parts cover x 78 to 310
  // and 330 to 562, and the glass strip drawn later fills the gap of 20.
  for (const [part, height] of dice.shuffle([floors, floors - 1]).entries()) {
    const [left, width] = [78 + part * 252, 232]
    const top = ground - height * 66
    canvas.rectangle(left, top, width, ground - top, [tint(wall, 0.15), wall])
    canvas.rectangle(left - 8, top - 9, width + 16, 11, tint(wall, -0.12))
    bushes(canvas, dice, left + 20, left + width - 20, top - 8)
    for (let floor = 0; floor < height; floor++) {
      const y = top + 10 + floor * 66
      // Shifts by 0 or 60 in turn, so the terraces zigzag from floor to floor and the two parts
      // are out of step with each other.
      const shift = ((floor + part) % 2) * 60
      canvas.rectangle(left + 12 + shift, y - 4, 148, 58, [wood, tint(wood, -0.14)])
      for (const x of [20, 66, 112]) pane(canvas, dice, lamps, left + x + shift, y + 2, 41, 50)
      // The single window takes the side that the wooden panel leaves free: 18 when the panel is
      // shifted, 176 when it isn't.
      pane(canvas, dice, lamps, left + (shift ? 18 : 176), y + 2, 38, 50)
      canvas.rectangle(left + 6 + shift, y + 32, 160, 21, '#dcecf2', 0.5)
      // The dark wall gets a lighter ledge and the pale ones a darker ledge, so that the edge
      // stays visible.
      canvas.rectangle(left + 4 + shift, y + 52, 164, 5, tint(wall, wall === '#3f474f' ? 0.3 : -0.1))
      if (floor < height - 1) bushes(canvas, dice, left + 22 + shift, left + 70 + shift, y + 52)
    }
  }
  canvas.rectangle(310, ground - 198, 20, 198, ['#9fc4d6', '#5f8aa6'])
  lawn(canvas, ground)
  canvas.polygon([300, ground, 340, ground, 430, 480, 210, 480], ['#e6e0d4', '#cfc7b8'])
  for (const x of [dice.between(20, 60), dice.between(585, 625)])
    tree(canvas, dice, x, ground + 24, dice.between(130, 200))
  bushes(canvas, dice, 90, 280, ground + 8)
  bushes(canvas, dice, 360, 550, ground + 8)
}
