export const passkey = {
  unsupportedTitle: 'Niedostępne',
  unsupported:
    'Na Androidzie Passkey wymaga powiązania aplikacji z domeną {{domain}} (Digital Asset Links). Zainstaluj najnowszą wersję z Google Play i upewnij się, że masz Google Play Services oraz odblokowaną biometrię (odcisk/PIN). Tymczasem zaloguj się e-mailem i hasłem.',
  unsupportedBrowser: 'Ta przeglądarka nie obsługuje kluczy Passkey.',
  noSession: 'Brak aktywnej sesji — zaloguj się ponownie, aby zarządzać Passkey.',
  account: 'E-mail: {{email}}. ',
  /** Titles and texts by cause: see `core/passkeys/failures.ts`. */
  adding: {
    titles: {
      notEnrolled: 'Biometria wyłączona',
      rpIdMissing: 'Błąd konfiguracji Passkey',
      rpIdForeign: 'Błąd konfiguracji domeny',
      wrongDomain: 'Błąd konfiguracji',
      noProvider: 'Passkey chwilowo niedostępny',
      offline: 'Brak połączenia',
      alreadyRegistered: 'Passkey już aktywny',
      signedOut: 'Sesja wygasła',
      server: 'Chwilowy problem serwera',
      default: 'Nie udało się dodać klucza',
    },
    texts: {
      notEnrolled: 'Aby dodać klucz Passkey, włącz odcisk palca lub PIN w ustawieniach Androida i spróbuj ponownie.',
      rpIdMissing: 'Serwer nie zwrócił rp.id dla Passkey. To wymaga poprawki po stronie backendu (register-options).',
      rpIdForeign:
        'rp.id z serwera to „{{text}}”, a aplikacja Brontavi działa dla domeny {{domain}}. Wymagana korekta backendu Passkey.',
      wrongDomain:
        'Wykryto niezgodność domeny Passkey. To problem konfiguracji aplikacji — zaloguj się hasłem i zgłoś nam to przez Ustawienia → Pomoc.',
      noProvider:
        'iOS zwrócił ogólny błąd Passkey. Sprawdź: (1) włączony kod urządzenia, (2) Face ID/Touch ID, (3) iCloud Keychain w Ustawieniach Apple ID. Jeśli nadal nie działa, to backend Passkey wymaga weryfikacji rp.id i register-options.',
      offline: 'Nie udało się skontaktować z serwerem Brontavi™. Sprawdź internet i spróbuj ponownie.',
      alreadyRegistered:
        'Na tym koncie jest już zarejestrowany klucz Passkey. Wyłącz przełącznik i włącz ponownie, albo zaloguj się Face ID na ekranie logowania.',
      signedOut: 'Zaloguj się ponownie e-mailem i hasłem, a potem włącz Passkey w Profil → Bezpieczeństwo.',
      server: 'Po stronie serwera wystąpił błąd przy rejestracji klucza. Spróbuj ponownie za chwilę.',
      unexplained: '{{text}}',
      default:
        'Sprawdź: włączony kod urządzenia. Następnie wyloguj się, zaloguj hasłem i spróbuj ponownie. Jeśli nadal nie działa, napisz do pomocy Brontavi™ — w logach zapisujemy szczegóły błędu.',
      defaultOnIPhone:
        'Sprawdź: włączony kod urządzenia, Face ID/Touch ID oraz synchronizacja iCloud (Ustawienia → [Twoje imię] → iCloud → Hasła i Keychain). Następnie wyloguj się, zaloguj hasłem i spróbuj ponownie. Jeśli nadal nie działa, napisz do pomocy Brontavi™ — w logach zapisujemy szczegóły błędu.',
    },
  },
  signingIn: {
    titles: {
      notOnServer: 'Brak Passkey na koncie',
      noCredential: 'Brak klucza na tym iPhone',
      notEnrolled: 'Face ID/Touch ID wyłączone',
      wrongDomain: 'Błąd konfiguracji Passkey',
      offline: 'Brak połączenia',
      server: 'Chwilowy problem serwera',
      default: 'Logowanie Face ID nie powiodło się',
    },
    texts: {
      notOnServer:
        '{{account}}Na tym koncie serwer nie ma zapisanego klucza. Zaloguj się hasłem i włącz Passkey w Profil → Bezpieczeństwo.',
      noCredential:
        '{{account}}Serwer może widzieć Passkey jako aktywny, ale w Pęku kluczy iOS ({{domain}}) nie ma dopasowania na tym urządzeniu. Wpisz e-mail powyżej, zaloguj się hasłem, w Profil → Bezpieczeństwo wyłącz Passkey i włącz ponownie — dokończ Face ID. Jeśli klucz był na innym telefonie, dodaj go tutaj od nowa.',
      notEnrolled:
        'Włącz biometrię w Ustawieniach iOS (Face ID / Touch ID) i ustaw kod dostępu, aby logować się Passkey. Tymczasem możesz zalogować się e-mailem i hasłem.',
      wrongDomain:
        'Aplikacja i serwer nie zgadzają się co do domeny. Zaloguj się e-mailem i hasłem i zgłoś nam to przez Ustawienia → Pomoc.',
      offline: 'Nie udało się skontaktować z serwerem Brontavi™. Sprawdź internet i spróbuj ponownie.',
      server: 'Logowanie Passkey jest tymczasowo niedostępne. Spróbuj e-mailem i hasłem albo ponów za chwilę.',
      default: 'Nie udało się potwierdzić tożsamości. Spróbuj ponownie albo zaloguj się e-mailem i hasłem.',
    },
  },
}
