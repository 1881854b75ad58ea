/*
 * Drives the list of deals in a real browser, as a buyer from the sample data. The first test goes
 * through the list's actions on one page, where each step relies on the order and position of
 * cards that the step before has left. The second holds back the messages to make the cards move
 * at a chosen moment, and checks that a tap at that moment opens nothing.
 */
import { type Page } from 'playwright-core'

import { waitForStableRows, tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

/**
 * The comma ends the number, so deal 1 doesn't also match TX-10. The anchor leaves out buttons
 * such as "Usuń: TX-1".
 */
const card = (page: Page, dealId: number) => page.getByRole('button', { name: new RegExp(`^TX-${dealId},`) })
const topOf = async (page: Page, dealId: number) => (await card(page, dealId).boundingBox())!.y
const leftOf = async (page: Page, dealId: number) => (await card(page, dealId).boundingBox())!.x

/** Swipes a card aside, which uncovers a button. */
async function swipe(page: Page, dealId: number, dx: number) {
  // The finger stays 20 pixels below the card's top edge and starts near the middle of the 393
  // pixels wide screen, which leaves room to swipe either way.
  const y = (await topOf(page, dealId)) + 20
  await page.mouse.move(196, y)
  await page.mouse.down()
  await page.mouse.move(196 + dx, y, { steps: 8 })
  await page.mouse.up()
}

test('a buyer sees the deals by stage with their next steps, and can pin, open and delete them', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: 'Wiadomości, 4' }))
  await page.getByText('Nadchodzące prezentacje').waitFor()
  await page.getByRole('button', { name: /Rozpoczęte \(4\) UWAGA/ }).waitFor()
  await page.mouse.move(196, 500)
  await page.mouse.wheel(0, 400)
  await page.getByText(/Marek Zawada proponuje 752\s000 PLN — Twoja akceptacja/).waitFor()

  // Deal 4 has to start below deal 1, or the loop after pinning would end at once and prove
  // nothing.
  expect(await topOf(page, 4)).toBeGreaterThan(await topOf(page, 1))
  await swipe(page, 4, 240)
  await tap(page.getByRole('button', { name: 'Przypnij: TX-4' }))
  while ((await topOf(page, 4)) > (await topOf(page, 1))) await page.waitForTimeout(50)

  await tap(card(page, 1), { position: { x: 150, y: 20 } })
  await page.getByText('TRANSAKCJA #1').waitFor()
  await tap(page.getByRole('button', { name: 'Wstecz' }).last())

  const remove = page.getByRole('button', { name: 'Usuń: TX-1' })
  const closed = await leftOf(page, 1)
  await swipe(page, 1, -240)
  await tap(remove)
  await tap(page.getByRole('button', { name: 'Anuluj' }))
  // Cancelling has to return the focus to the button that opened the dialog, and the card has to
  // slide back to where it was. Only then can the next swipe start from a closed card.
  await remove.and(page.locator(':focus')).waitFor()
  while ((await leftOf(page, 1)) !== closed) await page.waitForTimeout(50)

  await swipe(page, 1, -240)
  await tap(remove)
  await tap(page.getByRole('button', { name: 'Usuń', exact: true }))
  await card(page, 1).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: /Rozpoczęte \(3\)/ }).waitFor()
})

test('ignores a tap on a deal card that has just moved because messages loaded late', async () => {
  let arrive = () => {}
  const line = new Promise<void>(resolve => (arrive = resolve))
  const page = await app.open({
    signedInAs: 'kupujacy@example.com',
    withMap: false,
    prepare: page =>
      page.route(/\/deals\/\d+\/messages/, async route => {
        await line
        await route.continue()
      }),
  })
  await tap(page.getByRole('tab', { name: /^Wiadomości/ }))
  await card(page, 5).waitFor()
  const before = await topOf(page, 5)
  // Taps from within the page, because the test itself may react more slowly than a person.
  const tapped = page.evaluate(
    () =>
      new Promise<void>(resolve => {
        const tapOnceMoved = () => {
          const isMoved = document.body.innerText.includes('Nadchodzące prezentacje')
          if (!isMoved) return requestAnimationFrame(tapOnceMoved)
          document.querySelector<HTMLElement>('[aria-label^="TX-5,"]')!.click()
          resolve()
        }
        tapOnceMoved()
      }),
  )
  // `tapped` can't be awaited before this, because it resolves only once the messages have come
  // in.
  arrive()
  await tapped
  // Proves that the card did move; otherwise the absence of an open chat below would say nothing
  // about ignored taps.
  expect(await topOf(page, 5)).not.toBe(before)
  await waitForStableRows(page.getByRole('button', { name: /^TX-/ }))
  expect(await page.getByText(/^TRANSAKCJA #/).count()).toBe(0)
  await tap(card(page, 5), { position: { x: 150, y: 20 } })
  await page.getByText('TRANSAKCJA #5').waitFor()
})
