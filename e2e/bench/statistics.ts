/*
 * Measures how smoothly the admin's statistics follow a finger on the chart and the wheel on a
 * long list. The page gets `timeline` as a mocked answer, so the load is the same whatever the
 * service's database holds. The chart has to come first, because the list is reached by switching
 * to another tab of the same page.
 */
import { type App, tap } from '../harness'
import { measureFrames } from './frames'

/**
 * Ten times as many offers are made, one for each hour back from now: 10,000 hours are about 416
 * days. Every city gets ten of them, 1,000 hours apart.
 */
const ROWS = 1000

/** Statistics with prices in `ROWS` cities over a year. */
const timeline = {
  visits: [],
  users: [],
  offers: Array.from({ length: 10 * ROWS }, (_, index) => ({
    createdAt: new Date(Date.now() - index * 3_600_000).toISOString(),
    status: 'ACTIVE',
    propertyType: 'FLAT',
    price: 400_000 + index,
    area: 50,
    city: `Miasto ${index % ROWS}`,
    localityCountry: 'Polska',
    localityCountryCode: 'PL',
  })),
}

/** Measures a drag across the chart of the statistics, and scrolling the long list below it. */
export async function touchStatistics(app: App) {
  const page = await app.open({
    signedInAs: 'admin@example.com',
    withMap: false,
    prepare: page => page.route('**/admin/stats', route => route.fulfill({ json: { kpis: {}, timeline } })),
  })
  await tap(page.getByRole('tab', { name: /^Profil/ }))
  await tap(page.getByRole('button', { name: /^Statystyki/ }))
  const chart = page.getByRole('slider', { name: 'Punkt wykresu' })
  await chart.scrollIntoViewIfNeeded()
  await page.waitForTimeout(1000)
  // The box is relative to the viewport, so it is read only after scrolling.
  const { x, y, width } = (await chart.boundingBox())!
  const touched = await measureFrames(page, async () => {
    await page.mouse.move(x + 50, y + 50)
    await page.mouse.down()
    await page.mouse.move(x + width, y + 50, { steps: 60 })
    await page.mouse.move(x + 50, y + 50, { steps: 60 })
    await page.mouse.up()
  })

  await tap(page.getByRole('tab', { name: 'Rynek' }))
  await tap(page.getByRole('button', { name: /Polska/ }))
  await page.waitForTimeout(1000)
  const scrolled = await measureFrames(page, async () => {
    await page.mouse.move(200, 500)
    for (let step = 0; step < 60; step++) {
      await page.mouse.wheel(0, 200)
      await page.waitForTimeout(16)
    }
  })
  await app.closePages()
  return { touched, scrolled }
}
