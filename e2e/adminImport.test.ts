import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last())

test('an administrator imports listings of a feed one by one, and the statistics count them', async () => {
  const { settings } = app.service
  const page = await app.open({ signedInAs: 'admin@example.com', withMap: false })
  const offers = page.getByText('Oferty', { exact: true }).locator('xpath=../..')
  await tap(page.getByRole('tab', { name: /^Profil/ }))
  await press(page, /^Statystyki/)
  const before = parseInt((await offers.innerText()).replace(/\D/g, ''))
  await press(page, 'Zamknij')

  await press(page, /^Amer KEI/)
  await page.getByLabel('Liczba najnowszych ogłoszeń').fill('3')
  await press(page, 'Wybierz najnowsze')
  settings.importStepMs = 1000
  await press(page, 'Importuj (3)')
  await page.getByText('Oczekuje w kolejce…').first().waitFor()
  settings.importStepMs = 20
  await page.getByText('Zaimportowano: 3', { exact: true }).waitFor()
  await press(page, 'Zamknij')
  await page.getByText('Już w bazie (3)').waitFor()
  await press(page, 'Wstecz')

  await press(page, /^Statystyki/)
  await offers.getByText(String(before + 3), { exact: true }).waitFor()
  // A tap on the chart selects another day.
  const chart = page.getByRole('slider', { name: 'Punkt wykresu' })
  await chart.scrollIntoViewIfNeeded()
  const newest = await chart.getAttribute('aria-valuetext')
  const { x, y, width, height } = (await chart.boundingBox())!
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.locator(`[aria-valuetext]:not([aria-valuetext="${newest}"])`).waitFor()
})
