import { type Page } from 'playwright-core'

import { tap } from './harness'
import { makePhoto, pickPhotos } from './photos'

type Fill = (page: Page) => Promise<void>

/** Fills in the steps for a flat for sale. */
const steps: Fill[] = [
  async page => {
    for (const name of ['Sprzedaż', 'Mieszkanie', 'Gotowe']) {
      await tap(page.getByRole('radio', { name, exact: true }))
    }
  },
  async page => {
    await page.getByLabel('np. Wolska 56').fill('Aleje Jerozolimskie 33')
    await page.getByLabel('np. Wolska 56').press('Enter')
    await page.getByText('Możesz iść dalej').last().waitFor()
  },
  async page => {
    await page.getByRole('slider', { name: 'Metraż' }).press('End')
    for (const name of ['Pokoje', 'Piętro', 'Rok budowy']) await page.getByRole('slider', { name }).press('PageDown')
  },
  page => page.getByLabel('Wpisz kwotę').first().fill('820000'),
  async page => {
    const photo = await makePhoto(page, 800, 600)
    await pickPhotos(page, 'Otwórz galerię', [photo, photo])
    await page.getByLabel('np. Jasne mieszkanie z balkonem').fill('Mieszkanie przy parku')
    await tap(page.getByRole('button', { name: 'Szablon AI' }))
  },
]

/** Goes from a completed step to the next one. */
export async function leaveWizardStep(page: Page, step: number) {
  await tap(page.getByLabel('Dalej', { exact: true }))
  // Only the second step asks to confirm the location.
  if (step === 2) await tap(page.getByRole('button', { name: 'Potwierdź' }))
  await page.getByText(`KROK ${step + 1} Z 6`).waitFor()
}

/** Opens the wizard at a step from 1 to 6. */
export const openWizardStep =
  (step: number): Fill =>
  async page => {
    await tap(page.getByLabel('Dodaj ofertę'))
    for (const [index, fill] of steps.slice(0, step - 1).entries()) {
      await fill(page)
      await leaveWizardStep(page, index + 1)
    }
  }
