import { type AddOfferParamList } from '@/core/navigation'
import { asRecord, type JsonRecord } from '@/core/read'

export const routeOfStep = (step: number) => `Step${step}` as keyof AddOfferParamList

/** The wizard's open step according to the tabs' navigation state; null before its first page is open. */
export function parseAddOfferStepFromTabNavState(tabState: unknown): number | null {
  const wizardTab = routesOf(tabState).find(({ name }) => name === 'Dodaj')
  const wizardState = asRecord(wizardTab?.state)
  const steps = routesOf(wizardState)
  const open = typeof wizardState.index === 'number' ? steps[wizardState.index] : steps.at(-1)
  const digits = /^step(\d+)$/i.exec(String(open?.name))?.[1]
  return digits ? Number(digits) : null
}

const routesOf = (state: unknown): JsonRecord[] => {
  const { routes } = asRecord(state)
  return Array.isArray(routes) ? routes.map(asRecord) : []
}
