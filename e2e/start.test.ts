import { useApp } from './useApp'

const app = useApp()

test('the app starts with its launch animation, and only then draws the map', async () => {
  const page = await app.open({ withSplash: true })
  // Where the processor has to draw the map, the animation would stand still meanwhile.
  await page.waitForTimeout(3000)
  expect(await page.locator('canvas').count()).toBe(0)
  await page.locator('canvas').waitFor()
  await page.getByRole('tab', { name: 'Profil' }).click()
})
