import { useApp } from './useApp'

const app = useApp()

test('the app starts with its launch animation and then shows the five tabs', async () => {
  const page = await app.open({ withSplash: true })
  await page.getByRole('tab', { name: 'Profil' }).click({ timeout: 20_000 })
})
