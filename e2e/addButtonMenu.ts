import { type Page } from 'playwright-core'

/** Opens a page from the menu of the add button: hold the button, drag to the entry, release. */
const openByMenu = (entry: string, dx: number, dy: number) => async (page: Page) => {
  const button = (await page.getByLabel('Dodaj ofertę').boundingBox())!
  const [x, y] = [button.x + button.width / 2, button.y + button.height / 2]
  await page.mouse.move(x, y)
  await page.mouse.down()
  const name = page.getByText(entry, { exact: true })
  await name.waitFor()
  await page.mouse.move(x + dx, y + dy, { steps: 5 })
  await page.mouse.up()
  await name.waitFor({ state: 'detached' })
}

export const openDiscovery = openByMenu('Discovery', -90, 0)
export const openLivePanel = openByMenu('Live', 0, -105)
