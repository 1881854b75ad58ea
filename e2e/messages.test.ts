import { type Page } from 'playwright-core'

import { useApp } from './useApp'

const app = useApp()

const LISTING_OF_MAREK = '/?offerId=1'

async function showThreads(page: Page) {
  await page.getByRole('tab', { name: /^Wiadomości/ }).click()
  await page.getByRole('tab', { name: /Contact/ }).click()
}

const threadWith = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`${name}.*Direct`) })

/** Only the visible one, because the list behind the chat shows the latest message, too. */
const message = (page: Page, text: string) => page.getByText(text, { exact: true }).filter({ visible: true })

async function send(page: Page, text: string) {
  await page.getByLabel('Napisz wiadomość…').fill(text)
  await page.keyboard.press('Enter')
  await message(page, text).waitFor()
}

async function react(page: Page, text: string, sign: string) {
  await message(page, text).hover()
  await page.mouse.down()
  await page.getByRole('button', { name: sign }).waitFor()
  await page.mouse.up()
  await page.getByRole('button', { name: sign }).click()
}

test('two users chat with reactions, read receipts and typing indicator, until one blocks the other', async () => {
  const ewa = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false, path: LISTING_OF_MAREK })
  await ewa.getByRole('button', { name: /Marek Zawada/ }).click()
  await ewa.getByRole('button', { name: /^Napisz wiadomość/ }).click()
  await send(ewa, 'Czy mieszkanie jest wolne?')

  const marek = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  await showThreads(marek)
  await threadWith(marek, 'Ewa Kalina').click()
  await react(marek, 'Czy mieszkanie jest wolne?', '👍')
  await message(ewa, '👍').waitFor()
  await ewa.getByRole('img', { name: 'Przeczytano' }).last().waitFor()
  await marek.getByLabel('Napisz wiadomość…').pressSequentially('Tak')
  await ewa.getByRole('status', { name: 'Druga strona pisze' }).waitFor()
  await marek.keyboard.press('Enter')
  await message(ewa, 'Tak').waitFor()
  // Screen readers announce the message.
  await ewa.locator('[aria-live]', { hasText: 'Marek Zawada: Tak' }).waitFor({ state: 'attached' })

  await ewa.getByRole('button', { name: 'Wstecz' }).click()
  await threadWith(ewa, 'Marek Zawada').waitFor()
  await ewa.goto(app.origin + LISTING_OF_MAREK)
  await ewa.getByRole('button', { name: 'Więcej opcji' }).click()
  await ewa.getByRole('button', { name: 'Zablokuj sprzedającego' }).click()
  await ewa.getByRole('button', { name: 'Zablokuj', exact: true }).click()
  await showThreads(ewa)
  await threadWith(ewa, 'Beata Mazur').waitFor()
  expect(await threadWith(ewa, 'Marek Zawada').count()).toBe(0)
})
