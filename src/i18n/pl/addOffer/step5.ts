import { step5Ai } from './step5Ai'

export const step5 = {
  header: 'Zdjęcia i opis',
  restoreDescription: 'Przywróć mój tekst',
  capacity: {
    photos: 'Zdjęcia',
    diskSpace: 'Rozmiar plików',
    suffixPhotos: 'szt.',
    suffixMb: 'MB',
  },
  sections: {
    photoGrid: 'Zdjęcia oferty',
    title: 'Tytuł oferty',
    floorPlan: 'Rzut nieruchomości',
    description: 'Opis',
  },
  coverBadge: 'OKŁADKA',
  gallery: {
    open: 'Otwórz galerię',
    addMore: 'Dodaj więcej zdjęć',
    sizing: 'Obliczamy rozmiar zdjęć…',
  },
  titlePlaceholder: 'np. Jasne mieszkanie z balkonem',
  floorPlan: {
    upload: 'Dodaj rzut',
  },
  footerHint:
    'Pierwsze zdjęcie to okładka na listach; kolejność zmienisz, przeciągając miniatury. Zadbaj o dobre światło i czytelne kadry. Rzut pokazuje układ pomieszczeń i budzi zaufanie. Opis uzupełnia dane z formularza i musi zgadzać się z rzeczywistością — także wtedy, gdy pisze go generator.',
  alerts: {
    photoAccess: {
      title: 'Brak dostępu do zdjęć',
      message:
        'Aby dodać zdjęcia do oferty, zezwól Brontavi na dostęp do biblioteki zdjęć (Ustawienia → Brontavi → Zdjęcia).',
    },
    photoLimit: {
      title: 'Limit zdjęć',
      message: 'Osiągnięto maksymalny limit {{max}} zdjęć.',
    },
    storageLimit: {
      title: 'Za duży rozmiar plików',
      message: [
        'Po konwersji (np. HEIC→JPEG) zestaw przekracza limit wysyłki 20 MB.',
        'Usuń część zdjęć z listy lub wybierz mniejsze pliki.',
      ].join('\n'),
      tooLarge: 'Nie zmieściło się: {{photo}}.',
      othersMissing: 'Zdjęcia wybrane po nim też nie zostały dodane: {{count}}.',
      photoNumber: 'zdjęcie nr {{number}}',
    },
    notPictures: {
      title: 'To nie jest zdjęcie',
      message: 'Nie dodaliśmy: {{names}}. Wybierz pliki JPEG, PNG lub WebP.',
    },
    addPhotosFailed: {
      title: 'Nie udało się dodać zdjęć',
      message: 'Sprawdź dostęp do biblioteki zdjęć i spróbuj ponownie.',
    },
    floorPlanFailed: {
      title: 'Nie udało się dodać rzutu',
      message: 'Sprawdź dostęp do biblioteki zdjęć i spróbuj ponownie.',
    },
  },
  ai: step5Ai,
}
