export const common = {
  yes: 'Да',
  no: 'Нет',
  groundFloor: 'Нулевой',
  pickerEmpty: '‒',
  cancel: 'Отмена',
  settings: 'Настройки',
  super: 'Отлично',
  alerts: {
    authError: {
      title: 'Войдите в аккаунт',
      message: 'Чтобы опубликовать объявление, войдите в свой аккаунт.',
    },
    completeOffer: {
      title: 'Заполните объявление',
      fixData: 'Заполнить',
    },
    validation: {
      title: 'Проверьте данные',
      landRegistryFormat: 'Неверный формат номера земельной книги. Образец: WA4N/00012345/6',
    },
    error: {
      title: 'Не удалось опубликовать объявление',
    },
    verificationRequired: {
      title: 'Подтвердите данные',
      message:
        'Чтобы опубликовать объявление, сначала подтвердите: {{missing}}.\n\nПерейдите в Профиль → Контактные данные и пройдите проверку по SMS и по коду из письма.',
      missingPhone: 'номер телефона',
      missingEmail: 'адрес e-mail',
      and: 'и',
      goToProfile: 'Перейти в профиль',
    },
  },
}
