import Mail from 'lucide-react-native/icons/mail'
import Phone from 'lucide-react-native/icons/phone'

import { type TextKey, useI18n } from '@/core/i18n'
import { NO_PHONE } from '@/core/phone'
import { breakableEmail, type User } from '@/core/user'
import { pendingEmailOf } from '@/features/account'
import { type ColorName, InfoGroup, InfoRow, Text, withHaptic } from '@/ui'

type ContactSectionProps = { user: User; onOpenPhone: () => void; onOpenEmail: () => void }

/** Phone and email. Unconfirmed ones open their confirmation. */
export function ContactSection({ user, onOpenPhone, onOpenEmail }: ContactSectionProps) {
  const { t } = useI18n()
  const phone = user.phone === NO_PHONE ? null : user.phone
  const phoneTodo = user.isVerifiedPhone ? null : phone ? todos.phone : todos.noPhone
  const emailTodo = pendingEmailOf(user) ? todos.newEmail : user.isEmailVerified ? null : todos.email
  return (
    <InfoGroup title={t('profile.contact.sectionTitle')}>
      <InfoRow
        icon={Phone}
        color="success"
        hasWell
        title={t('profile.contact.phone')}
        value={<Text variant="caption">{phone ?? t('profile.contact.none')}</Text>}
        subtitle={<Standing todo={phoneTodo} />}
        onPress={phoneTodo ? withHaptic('light', onOpenPhone) : undefined}
      />
      <InfoRow
        icon={Mail}
        color="info"
        hasWell
        title={t('profile.contact.email')}
        value={<Text variant="caption">{user.email ? breakableEmail(user.email) : '—'}</Text>}
        subtitle={<Standing todo={emailTodo} />}
        onPress={emailTodo ? withHaptic('light', onOpenEmail) : undefined}
      />
    </InfoGroup>
  )
}

type Todo = { state: TextKey; way: TextKey; color: ColorName }

const todos = {
  phone: { state: 'profile.contact.unconfirmed', way: 'profile.contact.tapVerifyPhone', color: 'danger' },
  noPhone: { state: 'profile.contact.noNumber', way: 'profile.contact.tapAddPhone', color: 'danger' },
  email: { state: 'profile.contact.unconfirmed', way: 'profile.contact.tapConfirmEmail', color: 'danger' },
  newEmail: { state: 'profile.contact.pendingCode', way: 'profile.contact.tapFinishEmail', color: 'warning' },
} satisfies Record<string, Todo>

function Standing({ todo }: { todo: Todo | null }) {
  const { t } = useI18n()
  if (!todo) return t('profile.contact.confirmed')
  return (
    <>
      <Text color={todo.color} style={{ fontWeight: '700' }}>
        {t(todo.state)}
      </Text>
      {t(todo.way)}
    </>
  )
}
