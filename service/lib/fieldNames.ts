import { HttpError } from './httpErrors'
import { type Language, type Wording, say } from './i18n/say'

/** Names of fields that users fill in. All others are filled in by the app, so users can't correct them. */
const NAMES: Record<string, Wording> = {
  adminFee: 'Czynsz administracyjny',
  adminNote: 'Notatka',
  agentCommissionPercent: 'Prowizja agenta',
  amount: 'Kwota',
  apartmentNumber: 'Numer mieszkania',
  area: 'Powierzchnia',
  buildingNumber: 'Numer budynku',
  capacity: 'Liczba miejsc',
  city: 'Miasto',
  code: 'Kod',
  companyName: 'Nazwa firmy',
  content: 'Wiadomość',
  counterAmount: 'Kwota',
  counterDate: 'Termin',
  deposit: 'Kaucja',
  description: 'Opis',
  district: 'Dzielnica',
  email: 'E-mail',
  endsAt: 'Koniec',
  floor: 'Piętro',
  guestCount: 'Liczba osób',
  heating: 'Ogrzewanie',
  identifier: 'E-mail',
  internalNote: 'Notatka',
  landRegistryNumber: 'Numer księgi wieczystej',
  maxPrice: 'Najwyższa cena',
  message: 'Wiadomość',
  minArea: 'Najmniejsza powierzchnia',
  minIncrement: 'Najmniejsze przebicie',
  minYear: 'Rok budowy',
  name: 'Imię i nazwisko',
  newEmail: 'E-mail',
  newPassword: 'Hasło',
  note: 'Notatka',
  otp: 'Kod',
  ownerNote: 'Komentarz',
  password: 'Hasło',
  phone: 'Telefon',
  plotArea: 'Powierzchnia działki',
  price: 'Cena',
  proposedDate: 'Termin',
  rating: 'Ocena',
  reason: 'Opis zgłoszenia',
  reasonText: 'Komentarz',
  reservePrice: 'Cena minimalna',
  review: 'Opinia',
  rooms: 'Liczba pokoi',
  search: 'Wyszukiwanie',
  slots: 'Terminy',
  startPrice: 'Cena wywoławcza',
  startsAt: 'Początek',
  street: 'Ulica',
  title: 'Tytuł',
  totalFloors: 'Liczba pięter',
  url: 'Link',
  userNote: 'Notatka',
  videoUrl: 'Link do filmu',
  yearBuilt: 'Rok budowy',
}

export class InvalidFieldError extends HttpError {
  constructor(
    private readonly field: string,
    private readonly rule: Wording,
  ) {
    const text = 'Aplikacja wysłała niepełne dane. Odśwież ją i spróbuj ponownie.'
    super(422, text, { error_code: 'VALIDATION', field, rule })
  }

  textIn(language: Language): string {
    const name = NAMES[this.field]
    return name ? `${say(name, language)}: ${say(this.rule, language)}.` : super.textIn(language)
  }
}
