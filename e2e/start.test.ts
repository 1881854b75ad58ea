import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

test('the map is drawn only after the launch animation', async () => {
  const page = await app.open({ withSplash: true })
  const glow = page.locator('#splash-glow')
  await glow.waitFor({ state: 'attached' })
  // Without a GPU, drawing the map would block the animation.
  await page.locator('canvas').waitFor()
  expect(await glow.count()).toBe(0)
  await tap(page.getByRole('tab', { name: 'Profil' }))
})

test('the page shows the logo until the app has loaded', async () => {
  const mark = (page: Page) => page.locator('#launch-picture')
  const holdBack = (page: Page) =>
    page.route(
      '**/index-*.js',
      async route => {
        await mark(page).waitFor()
        await route.continue()
      },
      { times: 1 },
    )
  const page = await app.open({ withMap: false, prepare: holdBack })
  await mark(page).waitFor({ state: 'detached' })
})

test("a link to a listing opens the listing's page above the tabs", async () => {
  // Browsers get a landing page for such links. On phones the link opens the app, which this route imitates.
  const openInApp = async (page: Page) => {
    const start = await page.request.get(`${app.origin}/`)
    await page.route('**/o/36', async route => route.fulfill({ contentType: 'text/html', body: await start.text() }))
  }
  const page = await app.open({ signedInAs: 'kupujacy@example.com', path: '/o/36', withMap: false, prepare: openInApp })
  await tap(page.getByRole('button', { name: 'Wstecz' }))
  await page.getByRole('tab', { name: 'Radar' }).waitFor()
})
