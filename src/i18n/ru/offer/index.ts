import { closedOverlay, lifecycle } from './closedOffer'
import { detail } from './detail'
import { edit } from './edit'
import { money } from './money'
import { note } from './note'
import { portalImport } from './portalImport'
import { shared } from './shared'
import { verification } from './verification'

export const offer = {
  guestGate: {
    createAccountTitle: 'Создайте бесплатный аккаунт',
    createAccountSub:
      'С бесплатным аккаунтом доступны все объявления и переписка с владельцами, а своё объявление вы разместите без оплаты.',
    register: 'Зарегистрироваться',
    login: 'Войти',
    phoneVerifyTitle: 'Подтвердите номер телефона',
    phoneVerifySub:
      'Все, кто ведёт переговоры в Brontavi, прошли проверку, поэтому о цене и датах здесь договариваются всерьёз и безопасно.',
    phoneVerifyCta: 'Подтвердить номер',
    later: 'Позже',
  },
  badges: {
    partner: 'Партнер Brontavi',
    agent: 'Агент Brontavi',
    administrator: 'АДМИНИСТРАТОР',
  },
  lifecycle,
  closedOverlay,
  detail,
  shared,
  edit,
  money,
  note,
  portalImport,
  verification,
  archiveFailed: {
    title: 'Объявление всё ещё активно',
    text: 'Сделка закрыта в Dealroom, но сервер не убрал объявление из списка активных. Откройте «Профиль» → «Мои объявления», выберите объявление → «Управлять» → «Снять».',
  },
}
