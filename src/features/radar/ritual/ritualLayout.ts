/**
 * Turns a window size into all measurements of the machine. A first scale is guessed from the
 * short side, then the machine is measured and scaled down while it is taller than its share of
 * the stage. Texts and small parts are sized last, from the final scale. Separate helpers compute
 * points on a circle and the path of the sweep.
 */
const MAX_SHARE_OF_STAGE = 0.92
const ATTEMPTS = 4

export type RitualLayout = ReturnType<typeof computeRitualLayout>

/** Sizes the radar machine to the window and its safe area, in points. */
export function computeRitualLayout(width: number, height: number, topInset: number, bottomInset: number) {
  const shortSide = Math.min(width, height)
  const isTabletLike = shortSide >= 700 || width >= 768
  const stageHeight = height - topInset - bottomInset
  const highest = MAX_SHARE_OF_STAGE * stageHeight

  // On phones the scale starts between 0.78 and 1: a short side of 320 gives 0.82. The loop below
  // may still go lower.
  let scale = isTabletLike ? Math.min(1.14, 0.92 + shortSide / 920) : Math.max(0.78, Math.min(1, shortSide / 390))
  let machine = measureMachine(width, isTabletLike, scale)
  // Some parts don't shrink, so reaching the height takes a few attempts.
  for (let attempt = 1; machine.boxHeight > highest; attempt++) {
    scale *= highest / machine.boxHeight
    if (attempt === ATTEMPTS) break
    machine = measureMachine(width, isTabletLike, scale)
  }

  // Texts stop shrinking earlier, to stay readable.
  const typeScale = Math.max(0.75, scale)
  // Also sizes the lamps, the corner radius and the paddings, so these stop shrinking at 0.75 too.
  const sized = (size: number, sizeOnTablet = size) => Math.round((isTabletLike ? sizeOnTablet : size) * typeScale)
  return {
    isTabletLike,
    stageHeight,
    ...machine,
    trenchLeft: (machine.boxWidth - machine.trenchSize) / 2,
    ledSize: sized(11, 12),
    ledGap: sized(16),
    housingRadius: sized(36),
    machineBottomPad: Math.max(10, sized(28)),
    brandInset: sized(20),
    fonts: {
      ledCaption: Math.max(7, sized(6.5)),
      countValue: sized(48, 56),
      countLabel: Math.max(9, sized(10)),
      brandEyebrow: Math.max(8, sized(9, 10)),
      brandTitle: sized(22, 28),
      cityLabel: sized(15, 17),
      statusText: Math.max(9, sized(10)),
    },
  }
}

/**
 * The two gaps of 24 are the parts that don't scale. At scale 1 and a width of 390, the box is 370
 * wide, the radar 274 and the trench 304, so the height is 54 + 304 + 24 + 152 = 534.
 */
function measureMachine(width: number, isTabletLike: boolean, scale: number) {
  const sized = (size: number) => Math.round(size * scale)
  const boxWidth = sized(Math.min(width - 20, isTabletLike ? 560 : 400))
  const radarSize = Math.round(boxWidth * 0.74)
  const trenchPad = sized(30)
  const trenchSize = radarSize + trenchPad
  const cornerInset = sized(16)
  const screwSize = sized(isTabletLike ? 16 : 14)
  const trenchTop = cornerInset + screwSize + 24
  const boxHeight = trenchTop + trenchSize + 24 + sized(isTabletLike ? 168 : 152)
  return { boxWidth, boxHeight, radarSize, trenchPad, trenchSize, trenchTop, cornerInset, screwSize }
}

/** Angles are in degrees, clockwise from 12 o'clock. */
export function polar(cx: number, cy: number, r: number, angle: number): { x: number; y: number } {
  const radians = (angle * Math.PI) / 180
  return { x: cx + r * Math.sin(radians), y: cy - r * Math.cos(radians) }
}

/** SVG path of the light that trails behind the sweep. */
export function sweepPath(cx: number, cy: number, r: number): string {
  const [from, to] = [polar(cx, cy, r, -78), polar(cx, cy, r, 0)]
  return `M ${cx} ${cy} L ${from.x} ${from.y} A ${r} ${r} 0 0 1 ${to.x} ${to.y} Z`
}
