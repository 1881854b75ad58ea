import MessageSquare from 'lucide-react-native/icons/message-square-more'

import { request } from '@/core/api'
import { useTask } from '@/core/hooks'
import { currentSession, optimisticUpdate, userKey, useUserQuery } from '@/core/query'
import { isRecord } from '@/core/read'
import { haptic } from '@/platform/haptics'
import { InfoRow, showDialog, Switch } from '@/ui'

const PATH = '/api/admin/settings'
const KEY = 'sms-gateway'
const TITLE = 'Bramka SMSPlanet'

const readIsOn = (settings: unknown) => (isRecord(settings) ? Boolean(settings.smsEnabled) : null)

/** Switches the service's text messages on or off, for all users. */
export function SmsSwitchRow() {
  const { data: isOn } = useUserQuery({
    key: [KEY],
    load: ({ token }, signal) => request(PATH, { token, signal, read: readIsOn }),
  })
  const { isBusy, run } = useTask((_isCurrent, enable: boolean) => turn(enable))
  return (
    <InfoRow
      icon={MessageSquare}
      color="success"
      hasWell
      title={TITLE}
      subtitle="Globalny przełącznik wysyłki"
      right={
        <Switch
          label={TITLE}
          color="success"
          // Disabled until the setting has loaded.
          value={isOn ?? true}
          disabled={isOn === undefined || isBusy}
          onChange={run}
        />
      }
    />
  )
}

async function turn(enable: boolean) {
  const session = currentSession()
  if (!session) return
  haptic('light')
  const result = await optimisticUpdate<boolean, unknown>({
    key: userKey(session.userId, KEY),
    apply: () => enable,
    send: () =>
      request(PATH, { method: 'POST', token: session.token, body: { enable }, hasRetries: true, timeoutMs: 15_000 }),
    applyResponse: isOn => isOn,
    rollback: () => !enable,
  })
  if (!result.ok) void showDialog({ title: 'Błąd', text: 'Nie udało się zsynchronizować ustawień.' })
}
