import { fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { type DealEventEntry, toHistory } from '@/domain/deals'
import { BUYER, makeDealMessage, makeEventText, SELLER } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, requestBodies, wait } from '@/testing/renderScreen'
import { OverlayHost } from '@/ui'

import { AppointmentActionModal, type AppointmentActionModalProps } from './AppointmentActionModal'

const ACTIONS = '/api/mobile/v1/deals/7/actions'

const modal = (props: Partial<AppointmentActionModalProps>) => (
  <AppointmentActionModal visible onClose={() => {}} mode="create" dealId={7} {...props} />
)
const open = (props: Partial<AppointmentActionModalProps> = {}) => renderScreen(modal(props))
const choose = (name: string) => fireEvent.press(screen.getByRole('radio', { name }))

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2027, 0, 30, 23, 59) })
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  fakeResponses({ [ACTIONS]: { json: {} } })
})

test("reads the chosen day and time in the device's time zone", async () => {
  open()
  choose('niedziela, 31 stycznia 2027')
  choose('14:30')
  await press('Wstecz')
  await press('Wstecz')
  choose('poniedziałek, 1 lutego 2027')
  // The time that was chosen stays.
  expect(screen.getByRole('radio', { name: '14:30' })).toBeChecked()
  choose('08:00')
  await press('Zaproponuj termin')
  const proposedDate = new Date(2027, 1, 1, 8).toISOString()
  expect(requestBodies(ACTIONS)).toEqual([{ type: 'APPOINTMENT_PROPOSE', proposedDate, message: '' }])
})

test('resets the choice at each opening, and offers the days from tomorrow on', async () => {
  const { rerender } = open()
  choose('niedziela, 31 stycznia 2027')
  rerender(<OverlayHost>{modal({ visible: false })}</OverlayHost>)
  await wait(120_000)
  rerender(<OverlayHost>{modal({})}</OverlayHost>)
  expect(screen.getAllByRole('radio')).toHaveLength(30)
  expect(screen.queryByRole('radio', { name: 'niedziela, 31 stycznia 2027' })).toBeNull()
})

test('locks the date if it is accepted while the dialog is open', async () => {
  const [proposed, accepted] = ['PROPOSED', 'ACCEPTED'].map(
    (action, index) => makeDealMessage(index + 1, SELLER, makeEventText('APPOINTMENT', action)) as DealEventEntry,
  )
  const answer = { mode: 'respond', appointmentId: 1 } as const
  const { rerender } = open({ ...answer, history: toHistory([proposed!]) })
  expect(screen.getByText('Wybierz dzień')).toBeOnTheScreen()
  rerender(<OverlayHost>{modal({ ...answer, history: toHistory([proposed!, accepted!]) })}</OverlayHost>)
  expect(screen.getByText('Termin zaakceptowany')).toBeOnTheScreen()
  expect(screen.queryByText('Wybierz dzień')).toBeNull()
})
