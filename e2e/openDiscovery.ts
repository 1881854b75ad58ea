import { type Page } from 'playwright-core'

/** By the menu of the add button: hold it, draw the finger to the left, let go. */
export async function openDiscovery(page: Page) {
  const button = (await page.getByLabel('Dodaj ofertę').boundingBox())!
  const [x, y] = [button.x + button.width / 2, button.y + button.height / 2]
  await page.mouse.move(x, y)
  await page.mouse.down()
  const discovery = page.getByText('Discovery', { exact: true })
  await discovery.waitFor()
  await page.mouse.move(x - 90, y, { steps: 5 })
  await page.mouse.up()
  await discovery.waitFor({ state: 'detached' })
}
