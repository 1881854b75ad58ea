import { page } from './html'

const inApp = '<p class="quiet">Pełna treść jest też w aplikacji, w zakładce Profil.</p>'

export const termsPage = page(
  'Regulamin Brontavi™',
  `<h1>Regulamin Brontavi™</h1>
<p>Brontavi™ łączy osoby szukające nieruchomości z właścicielami i agentami. Serwis nie przyjmuje pieniędzy,
a umowę końcową strony zawierają poza aplikacją.</p>
<h2>Twoje konto</h2>
<p>Podawaj prawdziwe dane i nie udostępniaj konta innym. Numer telefonu potwierdza kod SMS, a adres e-mail kod
z wiadomości. Konto usuniesz w każdej chwili w profilu, razem z ofertami i rozmowami.</p>
<h2>Oferty</h2>
<p>Zdjęcia, opis i cena podlegają moderacji. Oferty niezgodne ze standardami albo naruszające cudze prawa są
odrzucane. Agent podaje swoją prowizję na karcie oferty.</p>
<h2>Zasady społeczności</h2>
<p>Nie ma tu miejsca na obraźliwe treści, spam, oszustwa ani wyłudzanie płatności. Oferty i użytkowników możesz
zgłaszać i blokować z menu „⋯”. Zgłoszenia sprawdzamy w ciągu 24 godzin.</p>
${inApp}`,
)

export const privacyPage = page(
  'Polityka prywatności',
  `<h1>Polityka prywatności</h1>
<h2>Jakie dane zbieramy</h2>
<ul>
<li>dane konta: imię i nazwisko, e-mail, telefon, opcjonalnie zdjęcie i nazwa firmy,</li>
<li>to, co publikujesz: oferty, zdjęcia i wiadomości,</li>
<li>lokalizację, tylko gdy używasz aplikacji,</li>
<li>dane techniczne: model urządzenia, wersję systemu i identyfikator powiadomień.</li>
</ul>
<h2>Po co</h2>
<p>Tylko po to, by serwis działał. Nie tworzymy profili reklamowych, nie przekazujemy danych do celów
marketingowych i nie śledzimy Cię w innych aplikacjach.</p>
<h2>Jak długo</h2>
<p>Tak długo, jak istnieje konto. Po jego usunięciu dane znikają najpóźniej w ciągu 30 dni.</p>
<h2>Twoje prawa</h2>
<p>Masz prawo dostępu do danych, ich poprawienia, usunięcia, ograniczenia i przeniesienia oraz prawo do skargi do
organu ochrony danych. Hasła przechowujemy wyłącznie w postaci skrótów.</p>
${inApp}`,
)

export const administrationPage = page(
  'Centrala',
  `<h1>Centrala</h1>
<p>Administracja jest w aplikacji: zaloguj się na konto administratora i otwórz zakładkę Profil, a w niej sekcję
administratora.</p>`,
)

export const missingPage = page(
  'Nie znaleziono oferty',
  `<h1>Tej oferty już tu nie ma</h1>
<p>Została zakończona albo link jest nieprawidłowy. Inne oferty znajdziesz w aplikacji Brontavi™.</p>`,
)
