import { type SeededRandom } from '../seed/generators/seededRandom'
import { VARIANTS } from './drawPicture'

/** The scenes of a listing in the order of its gallery, the cover first. */
const GALLERIES: Record<string, readonly string[]> = {
  FLAT: ['living', 'kitchen', 'bedroom', 'bathroom', 'facade', 'living', 'bedroom', 'kitchen'],
  HOUSE: ['house', 'living', 'kitchen', 'bedroom', 'bathroom', 'house', 'living', 'bedroom'],
  PLOT: ['plot', 'plot', 'plot', 'plot'],
  PREMISES: ['shop', 'office', 'office', 'bathroom', 'kitchen', 'shop'],
}

const pathOf = (scene: string, variant: number) => `/uploads/${scene}-${variant}.png`

/** Three to eight pictures, no two alike. */
export function samplePictures(dice: SeededRandom, propertyType: string): string[] {
  const scenes = GALLERIES[propertyType] ?? []
  // Some flats start with the facade. Otherwise the catalogue would show only sofas.
  const gallery =
    propertyType === 'FLAT' && dice.chance(0.4) ? ['facade', ...scenes.filter(each => each !== 'facade')] : scenes
  const first = dice.whole(0, VARIANTS - 1)
  return gallery
    .slice(0, dice.whole(3, gallery.length))
    .map((scene, index) => pathOf(scene, 1 + ((first + index * 3) % VARIANTS)))
}

export const sampleFloorPlan = (dice: SeededRandom) => pathOf('plan', dice.whole(1, VARIANTS))
