/*
 * Checks the theme colours for readable contrast by computing it. Translucent layers are flattened
 * to solid RGB, then compared by relative luminance as in WCAG.
 */
import { type Colors, textColorOf, type Theme, themes } from './tokens'

type Rgb = [red: number, green: number, blue: number]

/** Blends a translucent colour with its background. */
function paint(color: string, ground: Rgb): Rgb {
  const parts = color.startsWith('#')
    ? [1, 3, 5].map(at => parseInt(color.slice(at, at + 2), 16))
    : color.match(/[\d.]+/g)!.map(Number)
  // A six-digit hex colour yields three parts and counts as opaque; `rgba()` brings its alpha as a
  // fourth.
  const alpha = parts[3] ?? 1
  return ground.map((below, at) => parts[at]! * alpha + below * (1 - alpha)) as Rgb
}

function luminance(color: Rgb): number {
  const [red, green, blue] = color.map(part => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  }) as Rgb
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

function contrast(text: string, ground: Rgb): number {
  // Text is flattened onto its ground first. Sorting makes the ratio at least 1 whichever side is
  // lighter: black on white gives 1.05 / 0.05 = 21.
  const [dark, bright] = [luminance(paint(text, ground)), luminance(ground)].sort((a, b) => a - b)
  return (bright! + 0.05) / (dark! + 0.05)
}

const accents = ['accent', 'success', 'info', 'warning', 'danger', 'purple'] as const

/** Returns the text colours with too little contrast on one of their backgrounds. */
function paleTexts(theme: Theme): string[] {
  const { colors } = theme
  // Paints from the bottom up, so the order of layers matters. An opaque page colour fully covers
  // the black start.
  const on = (...layers: (keyof Colors)[]) =>
    layers.reduce<Rgb>((ground, layer) => paint(colors[layer], ground), [0, 0, 0])
  const pairs: [text: keyof Colors, ground: Rgb][] = (['background', 'surface'] as const).flatMap(page => [
    ['textMuted', on(page)],
    // The placeholder of a field.
    ['textMuted', on(page, 'fill')],
    ...accents.map((accent): [keyof Colors, Rgb] => [accent, on(page, `${accent}Soft`)]),
  ])
  return pairs.filter(([text, ground]) => contrast(textColorOf(theme, text), ground) < 4.5).map(([text]) => text)
}

// Comparing lists of names makes a failure show which colours are too pale, and in which theme.
test('small texts have a contrast of at least 4.5 in both themes', () => {
  expect([paleTexts(themes.light), paleTexts(themes.dark)]).toEqual([[], []])
})
