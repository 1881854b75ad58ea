import { type Routes } from '../lib/routes'
import { flag, read } from '../lib/validation'
import { isOn, setSwitch } from './switches'

export const settingsRoutes: Routes = (route, { db, clock }) => {
  route('admin', 'GET /api/admin/settings', () => ({ smsEnabled: isOn(db, 'sms') }))

  route('admin', 'POST /api/admin/settings', ({ body }) => {
    const { enable } = read(body, { enable: flag })
    setSwitch(db, 'sms', enable, clock.now())
    return { smsEnabled: enable }
  })
}
