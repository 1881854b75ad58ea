import { Dice } from '../seed/dice'
import { Canvas } from './canvas'
import { drawAvatar, drawFloorPlan, drawPlaceholder } from './drawings'
import { drawBathroom, drawBedroom, drawKitchen, drawLivingRoom, drawOffice } from './inside'
import { drawFacade, drawHouse, drawPlot, drawShop } from './outside'

const SCENES: Record<string, (canvas: Canvas, dice: Dice) => void> = {
  facade: drawFacade,
  house: drawHouse,
  plot: drawPlot,
  shop: drawShop,
  living: drawLivingRoom,
  kitchen: drawKitchen,
  bedroom: drawBedroom,
  bathroom: drawBathroom,
  office: drawOffice,
  plan: drawFloorPlan,
  placeholder: drawPlaceholder,
}

/** How many different pictures there are of each scene. */
export const VARIANTS = 16

/** Draws a sample picture by its file name, such as "house-3.png" or "avatar-EK-4.png"; null for any other name. */
export function drawPicture(name: string): Buffer | null {
  const [, initials, colour] = /^avatar-([A-Z]{1,2})-(\d)\.png$/.exec(name) ?? []
  if (initials) {
    const canvas = new Canvas(256, 256)
    drawAvatar(canvas, initials, Number(colour))
    return canvas.toPng()
  }
  const [, scene = '', variant] = /^([a-z]+)-(\d{1,2})\.(?:png|jpg)$/.exec(name) ?? []
  const draw = SCENES[scene]
  if (!draw || Number(variant) < 1 || Number(variant) > VARIANTS) return null
  const canvas = new Canvas(640, 480)
  draw(canvas, new Dice(`${scene} ${variant}`))
  return canvas.toPng()
}
