import { type Page } from 'playwright-core'

// The ways of an owner through the wizard.

/** A photo of so many pixels, drawn by the page: a file of that size would weigh on the project. */
export async function makePhoto(page: Page, width: number, height: number) {
  const base64 = await page.evaluate<string>(`(async () => {
    const canvas = new OffscreenCanvas(${width}, ${height})
    const context = canvas.getContext('2d')
    for (let index = 0; index < 200; index++) {
      context.fillStyle = 'hsl(' + index * 47 + ' 50% 60%)'
      context.fillRect((index * 997) % ${width}, (index * 613) % ${height}, ${width} / 6, ${height} / 6)
    }
    const photo = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.7 })
    const bytes = new Uint8Array(await photo.arrayBuffer())
    return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
  })()`)
  return { name: 'salon.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(base64, 'base64') }
}

type Photo = Awaited<ReturnType<typeof makePhoto>>

/** Opens the file chooser and picks there. */
export async function pickPhotos(page: Page, button: string, photos: Photo[]) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: button }).click()
  await (await chooser).setFiles(photos)
}

const choose = (page: Page, option: string) => page.getByRole('radio', { name: option }).click()

/** A wheel takes what is typed while it has the focus. */
async function turn(page: Page, wheel: string, label: string) {
  await page.getByRole('slider', { name: wheel }).focus()
  await page.keyboard.type(label)
}

const steps: ((page: Page) => Promise<void>)[] = [
  async page => {
    await choose(page, 'Sprzedaż')
    await choose(page, 'Mieszkanie')
    await choose(page, 'Gotowe')
  },
  async page => {
    await page.getByPlaceholder('np. Wolska 56').fill('Wolska 56')
    await page.keyboard.press('Enter')
  },
  async page => {
    await turn(page, 'Metraż', '54')
    await turn(page, 'Pokoje', '3')
    await turn(page, 'Piętro', 'Parter')
    await turn(page, 'Rok budowy', '1998')
  },
  page => page.getByPlaceholder('Wpisz kwotę').first().fill('820000'),
  async page => {
    const photo = await makePhoto(page, 800, 600)
    await pickPhotos(page, 'Otwórz galerię', [photo, photo])
    await page.getByPlaceholder('np. Jasne mieszkanie z balkonem').fill('Mieszkanie przy parku')
    await page.getByRole('button', { name: 'Szablon AI' }).click()
  },
]

export async function goOn(page: Page, step: number) {
  await page.getByLabel('Dalej').click()
  if (step === 2) await page.getByRole('button', { name: 'Potwierdź' }).click()
  await page.getByText(`KROK ${step + 1} Z 6`).waitFor()
}

/** Composes a listing up to this step, which is open then and empty. */
export async function openWizard(page: Page, lastStep = 1) {
  await page.getByLabel('Dodaj ofertę').click()
  for (const [index, fill] of steps.slice(0, lastStep - 1).entries()) {
    await fill(page)
    await goOn(page, index + 1)
  }
}
