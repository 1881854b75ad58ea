/*
 * Lets two signed-in users chat on two pages that stay open side by side, so that what one does
 * must show up at the other without a reload. The order of steps matters: a message is sent, then
 * reacted to and read, then answered, and only at the end is the sender blocked.
 */
import { type Page } from 'playwright-core'

import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

const LISTING_OF_MAREK = '/?offerId=1'

async function showThreads(page: Page) {
  await tap(page.getByRole('tab', { name: /^Wiadomości/ }))
  await tap(page.getByRole('tab', { name: /Contact/ }))
}

/**
 * The label must contain the name and, after it, "Direct". The name goes into the pattern
 * unescaped.
 */
const threadWith = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`${name}.*Direct`) })

/** Only the visible one, because the list behind the chat shows the latest message, too. */
const message = (page: Page, text: string) => page.getByText(text, { exact: true }).filter({ visible: true })

async function send(page: Page, text: string) {
  await page.getByLabel('Napisz wiadomość…').fill(text)
  await page.keyboard.press('Enter')
  // The text must be new to the chat, because two visible copies make the locator ambiguous and
  // the wait fails.
  await message(page, text).waitFor()
}

async function react(page: Page, text: string, sign: string) {
  await message(page, text).hover()
  await page.mouse.down()
  // Holds the button down until the reactions appear. Released earlier, it would be a mere click.
  await page.getByRole('button', { name: sign }).waitFor()
  await page.mouse.up()
  await tap(page.getByRole('button', { name: sign }))
}

test('two users chat with reactions, read receipts and typing indicator, until one blocks the other', async () => {
  const ewa = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false, path: LISTING_OF_MAREK })
  await tap(ewa.getByRole('button', { name: /Marek Zawada/ }))
  await tap(ewa.getByRole('button', { name: /^Napisz wiadomość/ }))
  await send(ewa, 'Czy mieszkanie jest wolne?')

  const marek = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  await showThreads(marek)
  await tap(threadWith(marek, 'Ewa Kalina'))
  await react(marek, 'Czy mieszkanie jest wolne?', '👍')
  await message(ewa, '👍').waitFor()
  await ewa.getByRole('img', { name: 'Przeczytano' }).last().waitFor()
  // Typed key by key and not yet sent, since Enter would end the typing that the other page has to
  // show.
  await marek.getByLabel('Napisz wiadomość…').pressSequentially('Tak')
  await ewa.getByRole('status', { name: 'Druga strona pisze' }).waitFor()
  await marek.keyboard.press('Enter')
  await message(ewa, 'Tak').waitFor()
  // Screen readers announce the message.
  await ewa.locator('[aria-live]', { hasText: 'Marek Zawada: Tak' }).waitFor({ state: 'attached' })

  await tap(ewa.getByRole('button', { name: 'Wstecz' }))
  await threadWith(ewa, 'Marek Zawada').waitFor()
  await ewa.goto(app.origin + LISTING_OF_MAREK)
  await tap(ewa.getByRole('button', { name: 'Więcej opcji' }))
  await tap(ewa.getByRole('button', { name: 'Zablokuj sprzedającego' }))
  await tap(ewa.getByRole('button', { name: 'Zablokuj', exact: true }))
  await showThreads(ewa)
  // Proves that the list has loaded. A count of 0 in an empty, still loading list would mean
  // nothing.
  await threadWith(ewa, 'Beata Mazur').waitFor()
  expect(await threadWith(ewa, 'Marek Zawada').count()).toBe(0)
})
