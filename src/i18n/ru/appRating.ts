export const appRating = {
  enjoyTitle: 'Нравится Brontavi?',
  enjoyBody: 'Ваше мнение помогает нам развивать приложение для инвесторов и владельцев недвижимости.',
  enjoyYes: 'Да, нравится!',
  enjoyNo: 'Могло быть лучше',
  starsTitle: 'Оцените Brontavi',
  starsBody: 'Нажмите на звёзды. В App Store можно оставить и короткий комментарий.',
  starsHint: '4–5 звёзд открывают окно отзыва в App Store.',
  thanksHighTitle: 'Спасибо!',
  thanksHighBody: 'Ваш отзыв в App Store очень нам поможет.',
  thanksLowTitle: 'Спасибо за честность',
  thanksLowBody: 'Мы продолжим улучшать приложение. Вы также можете написать нам из профиля.',
  close: 'Закрыть',
}
