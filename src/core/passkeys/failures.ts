import { settings } from '@/settings'

/** Failures of our own, told apart by these messages. */
export const NOT_ON_SERVER = 'PASSKEY_NOT_ON_SERVER'
export const RPID_MISSING = 'PASSKEY_RPID_MISSING'
export const RPID_INVALID = 'PASSKEY_RPID_INVALID:'

export type Alert = { title: string; text: string }
type Rule = [sign: RegExp, title: string, text: string]

const domain = settings.passkeyDomain

export const unsupported: Alert = {
  title: 'Niedostępne',
  text: `Na Androidzie Passkey wymaga powiązania aplikacji z domeną ${domain} (Digital Asset Links). Zainstaluj najnowszą wersję z Google Play i upewnij się, że masz Google Play Services oraz odblokowaną biometrię (odcisk/PIN). Tymczasem zaloguj się e-mailem i hasłem.`,
}

const userCancel = /cancel|anulow/i
const noCredentials =
  /no credential|credentials were returned|credential id|credential[ _-]?not[ _-]?found|brak credential|brak klucza|no passkey|passkey not found|nie znaleziono klucza/i
const rpIdMismatch = /rp[ _-]?id|relying party|domain mismatch|origin mismatch|niezgodność domeny/i
const biometryNotEnrolled =
  /not enrolled|biometr(y|ics) not available|(face|touch) id (not|nie)|brak konfiguracji|passcode (not|nie) set/i
const network =
  /network request failed|failed to fetch|timeout|timed out|przekroczono limit czasu|brak połączenia|abort/i
const server = /\b5\d\d\b|\[API\].*(failed|error)/i
const apiClient = /\[API\].*(failed|error).*\(4\d\d\)/i
const authSession = /\[API\].*\(401\)|brak tokena|unauthorized|unauthenticated|sesja|token.*wygas|zaloguj.*ponownie/i
const alreadyRegistered = /passkey_already_registered|already registered|już zarejestrowany|409/i
const configMissingOrUnknown =
  /icloud|keychain|credential provider|security domain|not available for this account|^\s*unknown error\s*$|unknown error occurred/i
const anything = /^/

export const isUserCancel = (message: string) => userCancel.test(message)

// The order of the rules decides: the texts of the service may match several of them.
const firstMatch = (message: string, rules: Rule[]): Alert => {
  const [, title, text] = rules.find(([sign]) => sign.test(message))!
  return { title, text }
}

const noConnection: Rule = [
  network,
  'Brak połączenia',
  'Nie udało się skontaktować z serwerem Brontavi™. Sprawdź internet i spróbuj ponownie.',
]

export const registrationAlert = (message: string): Alert =>
  firstMatch(message, [
    [
      biometryNotEnrolled,
      'Biometria wyłączona',
      'Aby dodać klucz Passkey, włącz odcisk palca lub PIN w ustawieniach Androida i spróbuj ponownie.',
    ],
    [
      new RegExp(`^${RPID_MISSING}`),
      'Błąd konfiguracji Passkey',
      'Serwer nie zwrócił rp.id dla Passkey. To wymaga poprawki po stronie backendu (register-options).',
    ],
    [
      new RegExp(`^${RPID_INVALID}`),
      'Błąd konfiguracji domeny',
      `rp.id z serwera to „${message.split(':')[1] || 'nieznane'}”, a aplikacja Brontavi działa dla domeny ${domain}. Wymagana korekta backendu Passkey.`,
    ],
    [
      rpIdMismatch,
      'Błąd konfiguracji',
      'Wykryto niezgodność domeny Passkey. To problem konfiguracji aplikacji — zaloguj się hasłem i zgłoś nam to przez Ustawienia → Pomoc.',
    ],
    [
      configMissingOrUnknown,
      'Passkey chwilowo niedostępny',
      'iOS zwrócił ogólny błąd Passkey. Sprawdź: (1) włączony kod urządzenia, (2) Face ID/Touch ID, (3) iCloud Keychain w Ustawieniach Apple ID. Jeśli nadal nie działa, to backend Passkey wymaga weryfikacji rp.id i register-options.',
    ],
    noConnection,
    [
      alreadyRegistered,
      'Passkey już aktywny',
      'Na tym koncie jest już zarejestrowany klucz Passkey. Wyłącz przełącznik i włącz ponownie, albo zaloguj się Face ID na ekranie logowania.',
    ],
    [
      authSession,
      'Sesja wygasła',
      'Zaloguj się ponownie e-mailem i hasłem, a potem włącz Passkey w Profil → Bezpieczeństwo.',
    ],
    [apiClient, 'Nie udało się dodać klucza', message.trim()],
    [
      server,
      'Chwilowy problem serwera',
      'Po stronie serwera wystąpił błąd przy rejestracji klucza. Spróbuj ponownie za chwilę.',
    ],
    [
      anything,
      'Nie udało się dodać klucza',
      'TestFlight nie blokuje Passkey — sprawdź: włączony kod urządzenia, Face ID/Touch ID oraz synchronizacja iCloud (Ustawienia → [Twoje imię] → iCloud → Hasła i Keychain). Następnie wyloguj się, zaloguj hasłem i spróbuj ponownie. Jeśli nadal nie działa, napisz do pomocy Brontavi™ — w logach zapisujemy szczegóły błędu.',
    ],
  ])

export function signInAlert(message: string, email: string | null): Alert {
  const account = email ? `E-mail: ${email}. ` : ''
  return firstMatch(message, [
    [
      new RegExp(`^${NOT_ON_SERVER}$`),
      'Brak Passkey na koncie',
      `${account}Na tym koncie serwer nie ma zapisanego klucza. Zaloguj się hasłem i włącz Passkey w Profil → Bezpieczeństwo.`,
    ],
    [
      noCredentials,
      'Brak klucza na tym iPhone',
      `${account}Serwer może widzieć Passkey jako aktywny, ale w Pęku kluczy iOS (${domain}) nie ma dopasowania na tym urządzeniu. Wpisz e-mail powyżej, zaloguj się hasłem, w Profil → Bezpieczeństwo wyłącz Passkey i włącz ponownie — dokończ Face ID. Jeśli klucz był na innym telefonie, dodaj go tutaj od nowa.`,
    ],
    [
      biometryNotEnrolled,
      'Face ID/Touch ID wyłączone',
      'Włącz biometrię w Ustawieniach iOS (Face ID / Touch ID) i ustaw kod dostępu, aby logować się Passkey. Tymczasem możesz zalogować się e-mailem i hasłem.',
    ],
    [
      rpIdMismatch,
      'Błąd konfiguracji Passkey',
      'Aplikacja i serwer nie zgadzają się co do domeny. Zaloguj się e-mailem i hasłem i zgłoś nam to przez Ustawienia → Pomoc.',
    ],
    noConnection,
    [
      server,
      'Chwilowy problem serwera',
      'Logowanie Passkey jest tymczasowo niedostępne. Spróbuj e-mailem i hasłem albo ponów za chwilę.',
    ],
    [
      anything,
      'Logowanie Face ID nie powiodło się',
      'Nie udało się potwierdzić tożsamości. Spróbuj ponownie albo zaloguj się e-mailem i hasłem.',
    ],
  ])
}
