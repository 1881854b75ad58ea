import { t } from '@/core/i18n'
import { truncate } from '@/core/read'
import { notifications } from '@/platform/notifications'

const TWO_HOURS_MS = 2 * 60 * 60 * 1000
/** A reminder that is due sooner would come while the user still looks at the date. */
const SHORTEST_DELAY_S = 120
const LONGEST_TITLE = 80
const KIND = 'presentation-2h'

type Presentation = {
  dealId: number
  offerId: number | null
  presentationIso: string
  /** Empty if unknown. */
  listingTitle: string
}

let latest: Promise<void> = Promise.resolve()

/** Runs one task at a time, or two calls for the same deal could leave two reminders. Never rejects. */
const inTurn = (work: () => Promise<void>): Promise<void> => (latest = latest.then(work).catch(() => {}))

/** Schedules a reminder two hours before the visit, in place of the deal's earlier one. */
export const schedulePresentationTwoHourReminder = (presentation: Presentation): Promise<void> =>
  inTurn(async () => {
    const { dealId, offerId, presentationIso, listingTitle } = presentation
    await cancel(dealId)
    const delay = Math.floor((Date.parse(presentationIso) - TWO_HOURS_MS - Date.now()) / 1000)
    if (!(delay >= SHORTEST_DELAY_S) || (await notifications.requestPermission()) !== 'granted') return
    const title = truncate(listingTitle, LONGEST_TITLE)
    const content = {
      title: t('dealroom.visit.reminder.title'),
      body: title ? t('dealroom.visit.reminder.body', { title }) : t('dealroom.visit.reminder.bodyUntitled'),
      subtitle: `Dealroom · TX-${dealId}`,
      data: {
        target: 'dealroom',
        dealId,
        kind: KIND,
        deeplink: `brontavi://dealroom/${dealId}`,
        ...(offerId !== null && { offerId }),
      },
      channelId: 'default',
    }
    await notifications.schedule(content, delay)
  })

export const cancelPresentationTwoHourReminder = (dealId: number): Promise<void> => inTurn(() => cancel(dealId))

async function cancel(dealId: number) {
  const scheduled = await notifications.listScheduled()
  const own = scheduled.filter(({ data }) => data.kind === KIND && String(data.dealId) === String(dealId))
  await Promise.all(own.map(({ identifier }) => notifications.cancelScheduled(identifier)))
}
