import { type App } from '../harness'
import { measureFrames } from './frames'

const buyer = 'kupujacy@example.com'

// A string, because the page doesn't have the compiler's helpers that a function would call.
const tapCard = `(async () => {
  const isCard = element => / zł, /.test(element.ariaLabel)
  ;[...document.querySelectorAll('[role=button]')].find(isCard).click()
  let frames = 0
  while (!document.querySelector('[aria-label="Otwórz galerię zdjęć"]')) {
    await new Promise(requestAnimationFrame)
    frames++
  }
  return frames
})()`

/** Returns the number of frames between the tap on a card and the listing's page. */
export async function openListing(app: App): Promise<number> {
  const page = await app.open({ signedInAs: buyer, withMap: false })
  await page.getByRole('button', { name: / zł, / }).first().waitFor()
  // The app has preloaded the page's code by then.
  await page.waitForTimeout(8000)
  const frames = await page.evaluate<number>(tapCard)
  await app.closePages()
  return frames
}

/** Scrolls through the page of a listing with `photoCount` photos. */
export async function scrollListing(app: App, photoCount: number) {
  const answer = (await (await fetch(`${app.origin}/api/offers/1`)).json()) as { offer: { images: string[] } }
  const { images } = answer.offer
  const photos = Array.from({ length: photoCount }, (_, index) => `${images[index % images.length]}?${index}`)
  const json = { offer: { ...answer.offer, images: photos } }
  const page = await app.open({
    signedInAs: buyer,
    withMap: false,
    path: '/?offerId=1',
    prepare: page => page.route('**/offers/1', route => route.fulfill({ json })),
  })
  await page.getByText('Kluczowe parametry').waitFor()
  await page.waitForTimeout(2000)
  await page.mouse.move(200, 300)
  const measured = await measureFrames(page, async () => {
    for (let step = 0; step < 60; step++) {
      await page.mouse.wheel(0, step < 30 ? 80 : -80)
      await page.waitForTimeout(16)
    }
  })
  await app.closePages()
  return measured
}
