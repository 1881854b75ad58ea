import { button, emptyPage, page } from './html'

/** A page of text sections. All arguments are HTML. */
const textPage = (title: string, lead: string, parts: Record<string, string>) =>
  page(
    title,
    `<div class="lead"><h1>${title}</h1><p class="quiet">${lead}</p></div>
${Object.entries(parts)
  .map(([heading, text]) => `<section class="card"><h2>${heading}</h2>${text}</section>`)
  .join('\n')}
<p class="quiet">Pełna treść jest też w aplikacji, w zakładce Profil.</p>`,
  )

export const termsPage = textPage(
  'Regulamin Brontavi™',
  `Brontavi™ łączy osoby szukające nieruchomości z właścicielami i agentami. Serwis nie przyjmuje pieniędzy, a umowę
końcową strony zawierają poza aplikacją.`,
  {
    'Twoje konto': `<p>Podawaj prawdziwe dane i nie udostępniaj konta innym. Numer telefonu potwierdza kod SMS, a adres
e-mail kod z wiadomości. Konto usuniesz w każdej chwili w profilu, razem z ofertami i otwartymi rozmowami. Zamknięte
transakcje zostają u drugiej strony, bez Twojego imienia i kontaktu.</p>`,
    Oferty: `<p>Zdjęcia, opis i cena podlegają moderacji. Oferty niezgodne ze standardami albo naruszające cudze prawa są
odrzucane. Agent podaje swoją prowizję na karcie oferty.</p>`,
    'Zasady społeczności': `<p>Nie ma tu miejsca na obraźliwe treści, spam, oszustwa ani wyłudzanie płatności. Oferty i
użytkowników możesz zgłaszać i blokować z menu „⋯”. Zgłoszenia sprawdzamy w ciągu 24 godzin.</p>`,
  },
)

export const privacyPage = textPage(
  'Polityka prywatności',
  'Zbieramy tylko to, czego serwis potrzebuje, i nie przekazujemy tego nikomu do reklamy.',
  {
    'Jakie dane zbieramy': `<ul>
<li>dane konta: imię i nazwisko, e-mail, telefon, opcjonalnie zdjęcie i nazwa firmy,</li>
<li>to, co publikujesz: oferty, zdjęcia i wiadomości,</li>
<li>lokalizację, tylko gdy używasz aplikacji,</li>
<li>dane techniczne: model urządzenia, wersję systemu i identyfikator powiadomień.</li>
</ul>`,
    'Po co': `<p>Tylko po to, by serwis działał. Nie tworzymy profili reklamowych, nie przekazujemy danych do celów
marketingowych i nie śledzimy Cię w innych aplikacjach.</p>`,
    'Jak długo':
      '<p>Tak długo, jak istnieje konto. Po jego usunięciu dane znikają najpóźniej w ciągu 30 dni. Drugiej stronie zamkniętej transakcji zostają jej wiadomości i pliki.</p>',
    'Twoje prawa': `<p>Masz prawo dostępu do danych, ich poprawienia, usunięcia, ograniczenia i przeniesienia oraz prawo
do skargi do organu ochrony danych. Hasła przechowujemy wyłącznie w postaci skrótów.</p>`,
  },
)

export const administrationPage = page(
  'Centrala',
  `<div class="lead"><h1>Centrala</h1><p class="quiet">Moderacja, weryfikacje, zgłoszenia i statystyki są w aplikacji.</p></div>
<section class="card"><h2>Jak tam trafić</h2><ol>
<li>Otwórz aplikację Brontavi™.</li>
<li>Zaloguj się na konto administratora.</li>
<li>W zakładce Profil znajdź sekcję „Narzędzia Administratora”.</li>
</ol></section>`,
)

export const missingPage = (hasWebBuild: boolean) =>
  emptyPage(
    'Tej oferty już tu nie ma',
    'Została zakończona albo link jest nieprawidłowy. Inne oferty znajdziesz w aplikacji.',
    hasWebBuild ? button('/', 'Zobacz inne oferty') : '',
  )
