import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { type AnyColor, SegmentedControl } from '@/ui'

import { type Role } from './registration'

type RoleSwitchProps = { role: Role; accent: AnyColor; onChange: (role: Role) => void }

export function RoleSwitch({ role, accent, onChange }: RoleSwitchProps) {
  const { t } = useI18n()
  return (
    <SegmentedControl
      options={[
        { value: 'PRIVATE', title: t('auth.rolePrivate') },
        { value: 'AGENT', title: t('auth.roleAgent') },
      ]}
      value={role}
      onChange={next => {
        haptic('selection')
        onChange(next)
      }}
      color={accent}
    />
  )
}
