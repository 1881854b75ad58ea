export const contact = {
  brand: 'Brontavi™ Contact',
  brandDealrooms: 'Brontavi™ Dealrooms',
  write: 'Написать',
  writeA11y: 'Написать {{name}}',
  peerFallback: 'Пользователь #{{id}}',
  empty: {
    title: 'Личные диалоги',
    subtitle: 'Здесь появятся чаты 1:1 с другими пользователями Brontavi™, не привязанные к объявлениям.',
    hint: 'Чтобы начать диалог, нажмите «Написать» на визитке партнёра или в профиле пользователя.',
  },
  list: {
    directBadge: 'Direct',
    edit: 'Изменить',
    done: 'Готово',
    editHint: 'Перетащите, чтобы изменить порядок. Нажмите на имя, чтобы его изменить.',
    manageHint: 'Управляйте списком диалогов',
    deleteTitle: 'Удалить диалог?',
    deleteMessage: 'История чата с {{name}} будет удалена безвозвратно. Это нельзя отменить.',
    deleteConfirm: 'Удалить',
    deleteCancel: 'Отмена',
    deleteFailed: 'Не удалось удалить диалог.',
    renameTitle: 'Отображаемое имя',
    renamePlaceholder: 'Напр. Агент — центр',
    renameSave: 'Сохранить',
  },
  chat: {
    eyebrow: 'Brontavi™ Contact',
    placeholder: 'Напишите сообщение…',
  },
  floating: {
    title: 'Активные чаты',
  },
  errors: {
    title: 'Сообщение',
    loginRequired: 'Войдите, чтобы отправить сообщение.',
    openFailed: 'Не удалось открыть чат.',
    serverNotReady: 'Личные сообщения требуют обновления сервера Brontavi™. Попробуйте позже.',
  },
  push: {
    channel: 'Личные сообщения',
    title: 'Сообщение',
  },
}
