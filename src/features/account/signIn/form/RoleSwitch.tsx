import { useI18n } from '@/core/i18n'
import { type AnyColor, SegmentedControl, withHaptic } from '@/ui'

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
      onChange={withHaptic('selection', onChange)}
      color={accent}
    />
  )
}
