/*
 * Checks the swipes on the stack of listings by the title of its top card, and by what the service
 * receives. The favorites are opened at the end to find the listing that was swiped up, by the id
 * from that request.
 */
import { type Page } from 'playwright-core'

import { openDiscovery } from './addButtonMenu'
import { tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

const topCard = (page: Page) => page.getByRole('button', { name: /^Zobacz ofertę: / })

async function drag(page: Page, dx: number, dy: number) {
  await page.mouse.move(196, 350)
  await page.mouse.down()
  await page.mouse.move(196 + dx, 350 + dy, { steps: 8 })
  await page.mouse.up()
}

test('swiping left rejects a listing, and swiping up adds one to the favorites', async () => {
  const page = await app.open({ signedInAs: 'nowy@example.com', withMap: false })
  await openDiscovery(page)
  const title = await topCard(page).getAttribute('aria-label')
  // 60 pixels are too few to count as a swipe, so the same card must stay on top.
  await drag(page, 60, 0)
  expect(await topCard(page).getAttribute('aria-label')).toBe(title)
  await drag(page, -200, 0)
  await tap(page.getByRole('button', { name: 'Lokalizacja' }))
  // Waiting starts before the drag, since the response could otherwise arrive unnoticed.
  const answer = page.waitForResponse(response => /"DISCOVERY_FAST_TRACK"/.test(response.request().postData() ?? ''))
  await drag(page, 0, -250)
  await page
    .getByText(/wysłano do Agenta/)
    .first()
    .waitFor()
  const { offerId } = (await answer).request().postDataJSON() as { offerId: number }

  await tap(page.getByRole('button', { name: 'Wstecz' }))
  await tap(page.getByRole('tab', { name: 'Moje' }))
  await tap(page.getByRole('tab', { name: 'Ulubione' }))
  await page.getByText(`ID: ${offerId}`).waitFor()
})
