import { type Page } from 'playwright-core'

import { useApp } from './useApp'

const app = useApp()

/** The name of what has the focus; null when nothing has. */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.getAttribute('aria-label'))

test('the keyboard gets to the open page only, and Escape closes one that lies over it', async () => {
  const page = await app.open({ language: 'ru', signedInAs: 'kupujacy@example.com', withMap: false })
  await page.getByRole('tab', { name: 'Профиль' }).click()
  expect(await page.evaluate(() => document.documentElement.lang)).toBe('ru')
  await page.getByRole('button', { name: 'Изменить имя и фамилию' }).focus()
  await page.keyboard.press('Shift+Tab')
  expect(await focused(page)).toBeNull()

  const terms = page.getByRole('button', { name: 'Условия использования' })
  await terms.click()
  await terms.waitFor({ state: 'hidden' })
  await page.getByRole('button', { name: /Закрыть/ }).waitFor()
  await page.keyboard.press('Escape')
  await terms.waitFor()
})

test('the pages of other tabs lie aside, and nothing can scroll them into view', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await page.getByRole('tab', { name: 'Profil' }).click()
  await page.getByRole('button', { name: /^Regulamin/ }).waitFor()
  await page.getByRole('tab', { name: 'Radar' }).click()
  await page.getByRole('button', { name: /zł, / }).first().waitFor()
  const canScrollAside = await page.evaluate(() =>
    [...document.querySelectorAll('#tabs *')].some(element => {
      if (element.clientWidth < innerWidth || getComputedStyle(element).overflowX !== 'hidden') return false
      element.scrollLeft = 50
      return element.scrollLeft > 0
    }),
  )
  expect(canScrollAside).toBe(false)
})
