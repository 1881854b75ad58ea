import { step5Ai } from './step5Ai'

export const step5 = {
  header: 'Фото и описание',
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
    floorPlan: 'План этажа',
    description: 'Описание',
  },
  coverBadge: 'ОБЛОЖКА',
  gallery: {
    open: 'Открыть галерею',
    addMore: 'Добавить ещё фото',
    sizing: 'Считаем размер (конвертируем превью)…',
  },
  titlePlaceholder: 'например, Светлая квартира с балконом',
  floorPlan: {
    upload: 'Добавить план',
  },
  footerHint:
    'Первое фото — обложка в списках; порядок меняется перетаскиванием миниатюр. Позаботьтесь о хорошем свете и понятных ракурсах. План этажа вызывает доверие к планировке. Описание дополняет данные формы и должно соответствовать действительности, даже если его написал генератор.',
  alerts: {
    photoAccess: {
      title: 'Нет доступа к фото',
      message: 'Чтобы добавить фото к объявлению, разрешите Brontavi доступ к медиатеке (Настройки → Brontavi → Фото).',
    },
    photoLimit: {
      title: 'Слишком много фото',
      message: 'Можно добавить не больше 20 фото.',
    },
    storageLimit: {
      title: 'Файлы слишком большие',
    },
    addPhotosFailed: {
      title: 'Не удалось добавить фото',
      message: 'Проверьте доступ к медиатеке и попробуйте ещё раз.',
    },
    floorPlanFailed: {
      title: 'Не удалось добавить план этажа',
      message: 'Проверьте доступ к медиатеке и попробуйте ещё раз.',
    },
  },
  ai: step5Ai,
}
