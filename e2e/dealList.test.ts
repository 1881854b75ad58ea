import { type Page } from 'playwright-core'

import { useApp } from './useApp'

const app = useApp()

const card = (page: Page, dealId: number) => page.getByRole('button', { name: new RegExp(`^TX-${dealId},`) })
const topOf = async (page: Page, dealId: number) => (await card(page, dealId).boundingBox())!.y

/** Draws a card aside, which uncovers a button. */
async function swipe(page: Page, dealId: number, dx: number) {
  const y = (await topOf(page, dealId)) + 20
  await page.mouse.move(196, y)
  await page.mouse.down()
  await page.mouse.move(196 + dx, y, { steps: 8 })
  await page.mouse.up()
}

test('a buyer sees his deals by stage and what is awaited of him; he pins, opens and deletes them', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await page.getByRole('tab', { name: 'Wiadomości, 4' }).click()
  await page.getByText('Nadchodzące prezentacje').waitFor()
  await page.getByRole('button', { name: /Rozpoczęte \(4\) UWAGA/ }).waitFor()
  await page.mouse.move(196, 500)
  await page.mouse.wheel(0, 400)
  await page.getByText(/Marek Zawada proponuje 752\s000 PLN — Twoja akceptacja/).waitFor()

  expect(await topOf(page, 4)).toBeGreaterThan(await topOf(page, 1))
  await swipe(page, 4, 240)
  await page.getByRole('button', { name: 'Przypnij: TX-4' }).click()
  while ((await topOf(page, 4)) > (await topOf(page, 1))) await page.waitForTimeout(50)

  await card(page, 1).click({ position: { x: 150, y: 20 } })
  await page.getByText('TRANSAKCJA #1').waitFor()
  await page.getByRole('button', { name: 'Wstecz' }).last().click()

  await swipe(page, 1, -240)
  await page.getByRole('button', { name: 'Usuń: TX-1' }).click()
  await page.getByRole('button', { name: 'Usuń', exact: true }).click()
  await card(page, 1).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: /Rozpoczęte \(3\)/ }).waitFor()
})
