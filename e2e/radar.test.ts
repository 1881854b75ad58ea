import { PASSWORD, tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

test('a guest signs in and calibrates the radar, whose matches are still there after a restart', async () => {
  const page = await app.open({ withMap: false })
  const press = (name: string | RegExp) => tap(page.getByRole('button', { name }))
  const isOn = page.getByRole('switch', { name: 'Brontavi™ Vidi Vazev', checked: true })
  const matches = page.getByRole('button', { name: /^Pokaż \d+/ })

  await press(/Vidi Vazev/)
  await tap(page.getByRole('dialog').getByRole('button', { name: 'Zaloguj się' }))
  await page.getByLabel('Adres e-mail').fill('osoba20@example.com')
  await page.getByLabel('Hasło', { exact: true }).fill(PASSWORD)
  await page.keyboard.press('Enter')

  await tap(page.getByRole('switch', { name: 'Brontavi™ Vidi Vazev' }))
  await isOn.waitFor()
  const slider = page.getByRole('slider', { name: /Skala/ })
  const scale = (await slider.boundingBox())!
  const y = scale.y + scale.height / 2
  await page.mouse.move(scale.x + scale.width * 0.9, y)
  await page.mouse.down()
  await page.mouse.move(scale.x + scale.width * 0.3, y, { steps: 5 })
  await page.mouse.up()
  const threshold = await slider.getAttribute('aria-valuetext')
  expect(parseInt(threshold!)).toBeLessThan(80)
  await press('Zastosuj i Skanuj')
  await page.getByText('MAPOWANIE ZAKOŃCZONE').waitFor()
  await matches.waitFor()

  await page.reload()
  await matches.waitFor()
  // The pill opens the matches first, and the calibration from there.
  await press(/Vidi Vazev/)
  await press(/Vidi Vazev/)
  await page.getByText(threshold!, { exact: true }).waitFor()
  await tap(isOn)
  await press('Wyłącz radar')
  await page.getByRole('button', { name: /Status: NIEAKTYWNY/ }).waitFor()
})
