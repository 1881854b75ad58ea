import { type Page } from 'playwright-core'

type Fill = (page: Page) => Promise<void>

/** Fills in one step after the other, with a flat for sale. */
const steps: Fill[] = [
  async page => {
    for (const name of ['Sprzedaż', 'Mieszkanie', 'Gotowe']) {
      await page.getByRole('radio', { name, exact: true }).click()
    }
  },
  async page => {
    await page.getByLabel('np. Wolska 56').fill('Wolska 56')
    await page.getByLabel('np. Wolska 56').press('Enter')
    await page.getByText('Możesz iść dalej').last().waitFor()
  },
  async page => {
    await page.getByRole('slider', { name: 'Metraż' }).press('End')
    for (const name of ['Pokoje', 'Piętro', 'Rok budowy']) await page.getByRole('slider', { name }).press('PageDown')
  },
]

/** The wizard, at a step from 1 to 4. */
export const openWizardStep =
  (step: number): Fill =>
  async page => {
    await page.getByLabel('Dodaj ofertę').click()
    for (const [index, fill] of steps.slice(0, step - 1).entries()) {
      await fill(page)
      await page.getByLabel('Dalej', { exact: true }).click()
      // Only the place is asked about again.
      if (index === 1) await page.getByRole('button', { name: 'Potwierdź' }).click()
    }
  }
