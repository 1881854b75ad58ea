import { step5Ai } from './step5Ai'

export const step5 = {
  header: 'Фото и описание',
  restoreDescription: 'Вернуть мой текст',
  capacity: {
    photos: 'Фото',
    diskSpace: 'Размер файлов',
    suffixPhotos: 'шт.',
    suffixMb: 'MB',
    estimatedSizeHint: '{{count}} {{filesLabel}} приблизительный размер, пока идёт точный подсчёт.',
    estimatedSizeFileOne: 'файл имеет',
    estimatedSizeFileMany: 'файлы имеют',
  },
  sections: {
    photoGrid: 'Фотографии',
    title: 'Название объявления',
    floorPlan: 'Планировка',
    description: 'Описание',
  },
  coverBadge: 'ОБЛОЖКА',
  gallery: {
    open: 'Открыть галерею',
    addMore: 'Добавить ещё фото',
    sizing: 'Считаем размер (конвертируем превью)…',
  },
  titlePlaceholder: 'например, светлая квартира с балконом',
  floorPlan: {
    upload: 'Добавить планировку',
  },
  footerHint:
    'Первое фото станет обложкой в списках; чтобы изменить порядок, перетащите миниатюры. Снимайте при хорошем свете и с понятных ракурсов. Планировка вызывает доверие. Описание дополняет остальные данные и должно соответствовать реальному объекту, даже если его написал генератор.',
  alerts: {
    photoAccess: {
      title: 'Нет доступа к фото',
      message: 'Чтобы добавить фото к объявлению, разрешите Brontavi доступ к медиатеке (Настройки → Brontavi → Фото).',
    },
    photoLimit: {
      title: 'Слишком много фото',
      message: 'Можно добавить не больше {{max}} фото.',
    },
    storageLimit: {
      title: 'Файлы слишком большие',
      message: [
        'После преобразования (например, HEIC→JPEG) фото превышают лимит отправки 20 МБ.',
        'Удалите часть фото или выберите файлы поменьше.',
      ].join('\n'),
      tooLarge: 'Не поместилось: {{photo}}.',
      othersMissing: 'Фото, выбранные после него, тоже не добавлены: {{count}}.',
      photoNumber: 'фото № {{number}}',
    },
    notPictures: {
      title: 'Это не фото',
      message: 'Не добавлено: {{names}}. Выберите файлы JPEG, PNG или WebP.',
    },
    addPhotosFailed: {
      title: 'Не удалось добавить фото',
      message: 'Проверьте доступ к медиатеке и попробуйте ещё раз.',
    },
    floorPlanFailed: {
      title: 'Не удалось добавить планировку',
      message: 'Проверьте доступ к медиатеке и попробуйте ещё раз.',
    },
  },
  ai: step5Ai,
}
