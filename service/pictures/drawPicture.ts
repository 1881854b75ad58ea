/*
 * Turns a file name into a finished PNG, or null when the name isn't one of the sample pictures.
 * Avatar names are tried first and get a square canvas; other names are split into scene and
 * number, and the scene's list supplies the drawing function. Nothing is stored: the same name
 * draws the same picture again.
 */
import { SeededRandom } from '../seed/generators/seededRandom'
import { drawBlock, drawNewFlats, drawTownHouses } from './buildings'
import { Canvas } from './canvas'
import { drawAvatar, drawFloorPlan, drawPlaceholder } from './drawings'
import { drawBarnHouse, drawFamilyHouse, drawVilla } from './houses'
import { drawLakeside, drawMeadow, drawMountains } from './plots'
import { drawCafe, drawOfficeBuilding, drawShop } from './premises'
import {
  drawAttic,
  drawBathroom,
  drawBedroom,
  drawDesks,
  drawKitchenIsland,
  drawKitchenWall,
  drawMeetingRoom,
  drawPanorama,
  drawReadingCorner,
  drawSofaCorner,
} from './rooms'

const SCENES: Record<string, readonly ((canvas: Canvas, dice: SeededRandom) => void)[]> = {
  facade: [drawTownHouses, drawBlock, drawNewFlats],
  house: [drawFamilyHouse, drawBarnHouse, drawVilla],
  plot: [drawMeadow, drawLakeside, drawMountains],
  shop: [drawShop, drawCafe, drawOfficeBuilding],
  living: [drawSofaCorner, drawPanorama, drawReadingCorner],
  kitchen: [drawKitchenWall, drawKitchenIsland],
  bedroom: [drawBedroom, drawAttic],
  bathroom: [drawBathroom],
  office: [drawDesks, drawMeetingRoom],
  plan: [drawFloorPlan],
  placeholder: [drawPlaceholder],
}

/** How many different pictures there are of each scene. */
export const VARIANTS = 40

/** Draws a sample picture by its file name, such as "house-3.png" or "avatar-EK-4.png"; null for any other name. */
export function drawPicture(name: string): Buffer | null {
  const [, initials, colour] = /^avatar-([A-Z]{1,2})-(\d)\.png$/.exec(name) ?? []
  if (initials) {
    const canvas = new Canvas(256, 256)
    drawAvatar(canvas, initials, Number(colour))
    return canvas.toPng()
  }
  const [, scene = '', variant] = /^([a-z]+)-(\d{1,2})\.(?:png|jpg)$/.exec(name) ?? []
  const kinds = SCENES[scene]
  // Numbers 0 and 41 to 99 match the pattern above but are refused here.
  if (!kinds || Number(variant) < 1 || Number(variant) > VARIANTS) return null
  const canvas = new Canvas(640, 480)
  // The number picks the drawing by remainder and also seeds the dice. "house-3" takes entry 0,
  // the family house, with seed "house 3"; "house-6" takes the same drawing with other details.
  // Reordering a list in SCENES therefore changes existing pictures.
  kinds[Number(variant) % kinds.length]!(canvas, new SeededRandom(`${scene} ${variant}`))
  return canvas.toPng()
}
