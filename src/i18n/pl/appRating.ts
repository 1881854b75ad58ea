export const appRating = {
  enjoyTitle: 'Podoba Ci się Brontavi?',
  enjoyBody: 'Twoja opinia pomaga nam rozwijać aplikację dla inwestorów i właścicieli nieruchomości.',
  enjoyYes: 'Tak, bardzo!',
  enjoyNo: 'Mogło być lepiej',
  starsTitle: 'Oceń Brontavi',
  starsBody: 'Dotknij gwiazdek. W App Store możesz też dodać krótki komentarz.',
  starsHint: '4–5 gwiazdek otwiera okno App Store z opinią.',
  thanksHighTitle: 'Dziękujemy!',
  thanksHighBody: 'Twoja ocena w App Store bardzo nam pomoże.',
  thanksLowTitle: 'Dziękujemy za szczerość',
  thanksLowBody: 'Będziemy pracować nad ulepszeniami. Możesz też napisać do nas z profilu.',
  close: 'Zamknij',
}
