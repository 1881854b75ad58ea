import { type SeededRandom } from '../seed/generators/seededRandom'
import { type Canvas, arc, tint } from './canvas'

const WALL = '#3a4149'

/** A floor plan: outer walls, a hall in the middle and rooms on both sides of it. */
export function drawFloorPlan(canvas: Canvas, dice: SeededRandom): void {
  canvas.rectangle(0, 0, 640, 480, '#fbfaf7')
  const [left, top, right, bottom] = [70, 50, 570, 430]
  // The hall is the band between these two heights. One wall divides the space above it into two
  // rooms, and two walls divide the space below into three.
  const [hallTop, hallBottom] = [dice.whole(200, 225), dice.whole(255, 275)]
  const upper = dice.whole(230, 400)
  const lower = [dice.whole(200, 260), dice.whole(360, 430)] as const
  // Each entry is x1, y1, x2, y2. The hall must stay at index 2, because the colouring below picks
  // it out by that number.
  const rooms = [
    [left, top, upper, hallTop],
    [upper, top, right, hallTop],
    [left, hallTop, right, hallBottom],
    [left, hallBottom, lower[0], bottom],
    [lower[0], hallBottom, lower[1], bottom],
    [lower[1], hallBottom, right, bottom],
  ] as const
  // Five colours serve six areas: the hall has its own, and the last room wraps round to the first
  // room's colour. Those two lie on opposite sides of the hall, so they never touch.
  const floors = dice.shuffle(['#f1e3cc', '#e3ecdf', '#dfe9f0', '#f0e0da', '#e9e4f0'])
  rooms.forEach(([x1, y1, x2, y2], index) => {
    canvas.rectangle(x1, y1, x2 - x1, y2 - y1, index === 2 ? '#f4f1ea' : floors[index % floors.length]!)
  })
  // Walls wait until all floors are down, or a neighbour's floor would cover half of a shared
  // wall. The thicker outer wall then goes over the ends of the inner ones.
  for (const [x1, y1, x2, y2] of rooms) canvas.line([x1, y1, x2, y1, x2, y2, x1, y2, x1, y1], 6, WALL)
  canvas.line([left, top, right, top, right, bottom, left, bottom, left, top], 12, WALL)

  for (const x of [(left + upper) / 2, (upper + right) / 2]) doorIn(canvas, x, hallTop, -1)
  for (const x of [left + 60, (lower[0] + lower[1]) / 2, right - 60]) doorIn(canvas, x, hallBottom, 1)
  for (const x of [left + 50, upper + 40]) windowIn(canvas, x, top)
  for (const x of [left + 40, lower[0] + 40, lower[1] + 40]) windowIn(canvas, x, bottom)

  const line = '#a7adb3'
  // Furniture hangs on the fixed outer walls and so stays put; the last piece stretches between
  // the two lower walls with a margin of 14 on each side.
  canvas.panel(left + 24, top + 24, 92, 40, 8, '#ffffff')
  canvas.panel(left + 24, top + 24, 92, 14, 6, line, 0.6)
  canvas.panel(right - 110, top + 24, 84, 96, 8, '#ffffff')
  canvas.panel(right - 102, top + 30, 30, 20, 5, line, 0.6)
  canvas.panel(right - 64, top + 30, 30, 20, 5, line, 0.6)
  canvas.panel(right - 50, bottom - 110, 34, 84, 14, '#ffffff')
  canvas.ellipse(left + 64, bottom - 60, 26, 26, '#ffffff')
  canvas.rectangle(lower[0] + 14, bottom - 40, lower[1] - lower[0] - 28, 24, '#ffffff')
}

/** `side` is -1 for a door that opens upwards, otherwise 1. */
function doorIn(canvas: Canvas, x: number, y: number, side: -1 | 1): void {
  // Cuts the doorway by painting over the wall, so doors must come after the walls.
  canvas.rectangle(x - 20, y - 5, 40, 10, '#fbfaf7')
  canvas.line([x - 20, y, x - 20, y + side * 40], 2.5, WALL)
  // The swing runs from the closed door's tip to the end of the open leaf. A `side` of -1 makes
  // the vertical radius negative, which mirrors the quarter upwards.
  canvas.line(arc(x - 20, y, 40, side * 40, 0, 0.25), 1.2, '#8b939b')
}

function windowIn(canvas: Canvas, x: number, y: number): void {
  canvas.rectangle(x, y - 6, 70, 12, '#dcecf5')
  canvas.rectangle(x, y - 1, 70, 2, WALL)
}

/** Shown where a listing has no picture. */
export function drawPlaceholder(canvas: Canvas, dice: SeededRandom): void {
  const colour = dice.pick(['#10b981', '#5b8def', '#8b7ad8'])
  canvas.rectangle(0, 0, 640, 480, [tint(colour, 0.75), tint(colour, 0.5)])
  canvas.polygon([320, 130, 460, 250, 180, 250], '#ffffff', 0.85)
  canvas.panel(212, 240, 216, 120, 10, '#ffffff', 0.85)
  // The door has the same colour as the bottom of the background, so it looks like a hole in the
  // white house.
  canvas.panel(296, 284, 48, 76, 6, tint(colour, 0.5))
}

const AVATAR_COLOURS = ['#0f766e', '#b45309', '#4338ca', '#be185d', '#15803d', '#7c3aed', '#0369a1', '#9f1239']

/** Points as x (0 to 4) and y (0 to 6), joined to one line. `14-34` is a stroke of its own. */
const LETTERS: Record<string, string> = {
  A: '06 20 46 14-34',
  B: '00 06 26 45 44 33 03 23 32 31 20 00',
  C: '41 30 10 01 05 16 36 45',
  D: '00 06 26 45 41 20 00',
  E: '40 00 06 46 03-33',
  F: '40 00 06 03-33',
  G: '41 30 10 01 05 16 36 45 43 23',
  H: '00 06 03-43 40-46',
  I: '20 26',
  J: '30 35 26 16 05',
  K: '00 06 40-03 03-46',
  L: '00 06 46',
  M: '06 00 23 40 46',
  N: '06 00 46 40',
  O: '10 30 41 45 36 16 05 01 10',
  P: '06 00 30 41 42 33 03',
  R: '06 00 30 41 42 33 03 23-46',
  S: '41 30 10 01 02 13 33 44 45 36 16 05',
  T: '00 40 20-26',
  U: '00 05 16 36 45 40',
  W: '00 16 22 36 40',
  Z: '00 40 06 46',
}

export function drawAvatar(canvas: Canvas, initials: string, colour: number): void {
  // The name allows the digits 0 to 9 but there are eight colours, so 8 and 9 give the first two
  // again.
  const paint = AVATAR_COLOURS[colour % AVATAR_COLOURS.length]!
  canvas.rectangle(0, 0, 256, 256, [tint(paint, 0.3), paint])
  const unit = 15
  // A letter is 4 units wide and the gap 1.8, hence the step of 5.8 below. Two letters take 147
  // and start at 54.5 and 141.5, which centres them on 128.
  const width = initials.length * 4 * unit + (initials.length - 1) * 1.8 * unit
  ;[...initials].forEach((letter, index) => {
    const left = 128 - width / 2 + index * 5.8 * unit
    // Turns a grid cell into pixels, with row 3 on the middle line: for a single letter, "26"
    // becomes x 128, y 173.
    const at = (cell: string) => [left + Number(cell[0]) * unit, 128 + (Number(cell[1]) - 3) * unit]
    // A letter without an entry, such as Q, has no strokes and leaves its place empty.
    const strokes = (LETTERS[letter] ?? '').split(' ')
    // The two-character cells join into one continuous line, even where a separate stroke stands
    // between them in the text; the five-character ones follow on their own.
    canvas.line(strokes.filter(stroke => stroke.length === 2).flatMap(at), 11, '#ffffff')
    for (const stroke of strokes.filter(each => each.length === 5))
      canvas.line(stroke.split('-').flatMap(at), 11, '#ffffff')
  })
}
