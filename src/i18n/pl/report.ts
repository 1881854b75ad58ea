export const report = {
  reasons: {
    SPAM: {
      label: 'Spam lub reklama',
      subtitle: 'Treści reklamowe, fałszywe ogłoszenia, masowe wiadomości',
    },
    SCAM: {
      label: 'Oszustwo lub przekręt',
      subtitle: 'Wyłudzanie danych, fałszywa cena, prośby o przedpłatę poza aplikacją',
    },
    HARASSMENT: {
      label: 'Nękanie lub treści obraźliwe',
      subtitle: 'Agresja, wulgaryzmy, groźby, natarczywe wiadomości',
    },
    ILLEGAL_CONTENT: {
      label: 'Treści niezgodne z prawem',
      subtitle: 'Zakazane treści, mowa nienawiści, dyskryminacja',
    },
    MISLEADING_OFFER: {
      label: 'Myląca lub fałszywa oferta',
      subtitle: 'Nieprawdziwy opis, zdjęcia, cena lub lokalizacja',
    },
    OTHER: {
      label: 'Inne naruszenie regulaminu',
      subtitle: 'Coś innego — opisz krótko w polu poniżej',
    },
  },
  errors: {
    CANNOT_REPORT_SELF: {
      title: 'Nie można zgłosić siebie',
      message: 'Nie można zgłosić własnego konta. Jeśli chcesz coś poprawić, zrób to w Profilu.',
    },
    CANNOT_REPORT_OWN_OFFER: {
      title: 'Nie można zgłosić swojej oferty',
      message: 'To Twoja oferta. Możesz ją edytować lub usunąć w sekcji „Zarządzaj ogłoszeniami”.',
    },
    RATE_LIMITED: {
      title: 'Zbyt wiele zgłoszeń',
      message: 'Wysłałeś już sporo zgłoszeń w krótkim czasie. Spróbuj ponownie za chwilę.',
    },
    TARGET_NOT_FOUND: {
      title: 'Nie znaleziono',
      message: 'Ten obiekt już nie istnieje lub został usunięty.',
    },
    INVALID_CATEGORY: {
      title: 'Niepoprawna kategoria',
      message: 'Wybierz powód z listy.',
    },
    MISSING_AUTH: {
      title: 'Wymagane zalogowanie',
      message: 'Aby zgłosić, zaloguj się ponownie.',
    },
    default: {
      message: 'Spróbuj ponownie za chwilę. Jeśli problem się powtarza, napisz na {{email}}.',
    },
  },
  missingTarget: {
    title: 'Brak danych',
    message: 'Nie udało się ustalić, co zgłaszasz. Spróbuj ponownie.',
  },
  headlineOffer: 'Zgłoś ofertę',
  headlineUser: 'Zgłoś użytkownika',
  pickReason: 'Wybierz powód',
  detailsLabel: 'Dodatkowy opis (opcjonalnie)',
  detailsPlaceholder: 'Np. cena zaniżona o 70%, prośby o przedpłatę poza aplikacją…',
  title: 'Zgłoś',
  submit: 'Wyślij zgłoszenie',
  submitFailed: 'Nie udało się wysłać zgłoszenia',
  successTitle: 'Dziękujemy za zgłoszenie',
  successBody:
    'Zgłoszenie trafiło do zespołu moderacji Brontavi — nie do Twojej skrzynki w aplikacji. Sprawdzimy je w ciągu 24 godzin; przy naruszeniu regulaminu ukryjemy ofertę lub zablokujemy konto autora. Napiszemy do Ciebie tylko wtedy, gdy będziemy potrzebować więcej informacji.',
  closeA11y: 'Zamknij',
}
