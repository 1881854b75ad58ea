import { join } from 'node:path'

import { type SeededRandom } from '../seed/generators/seededRandom'

/** How many different pictures there are of each scene. */
const VARIANTS = 10

/** The file of a sample picture. Older databases have other names, such as "house-37.png". */
export const samplePath = (name: string) =>
  join(__dirname, 'samples', name.replace(/^([a-z]+)-\d*(\d)\.\w+$/, '$1-$2.webp'))

/** The scenes of a listing in the order of its gallery, the cover first. */
const GALLERIES: Record<string, readonly string[]> = {
  FLAT: ['living', 'kitchen', 'bedroom', 'bathroom', 'facade', 'living', 'bedroom', 'kitchen'],
  HOUSE: ['house', 'living', 'kitchen', 'bedroom', 'bathroom', 'house', 'living', 'bedroom'],
  PLOT: ['plot', 'plot', 'plot', 'plot'],
  PREMISES: ['shop', 'office', 'office', 'bathroom', 'kitchen', 'shop'],
}

const pathOf = (scene: string, variant: number) => `/uploads/${scene}-${variant}.webp`

/** Three to eight pictures, no two alike. */
export function samplePictures(dice: SeededRandom, propertyType: string): string[] {
  const scenes = GALLERIES[propertyType] ?? []
  // Some flats start with the facade. Otherwise the catalogue would show only sofas.
  const gallery =
    propertyType === 'FLAT' && dice.chance(0.4) ? ['facade', ...scenes.filter(each => each !== 'facade')] : scenes
  const first = dice.whole(0, VARIANTS - 1)
  return gallery
    .slice(0, dice.whole(3, gallery.length))
    .map((scene, index) => pathOf(scene, (first + index * 3) % VARIANTS))
}

export const sampleFloorPlan = (dice: SeededRandom) => pathOf('plan', dice.whole(0, VARIANTS - 1))
