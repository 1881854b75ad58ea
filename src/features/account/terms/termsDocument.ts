// The document is legal wording, so it isn't translated.

/** A text, a bullet point with a bold lead, or a link that opens an email to the support with this subject. */
export type Paragraph = string | { lead: string; text: string } | { mailSubject: string }

type Section = { title: string; paragraphs: readonly Paragraph[] }

export type TermsPart = { heading: string; sections: readonly Section[] }

export const introduction = {
  title: 'Warunki, prywatność i zasady społecznościowe',
  updated: 'Ostatnia aktualizacja: maj 2026',
  lead: 'Korzystając z aplikacji, potwierdzasz, że znasz i akceptujesz poniższe zasady. Chronią one Twoją prywatność i bezpieczeństwo w kontaktach z innymi użytkownikami.',
}

export const termsOfUse: TermsPart = {
  heading: 'I. Regulamin korzystania z aplikacji',
  sections: [
    {
      title: 'Czym jest Brontavi™',
      paragraphs: [
        'Brontavi™ to platforma, która łączy osoby szukające nieruchomości z właścicielami i agentami. Możesz w niej publikować oferty sprzedaży i najmu, przeglądać oferty w okolicy (radar), rozmawiać w bezpiecznym kanale „Dealroom” oraz wstępnie uzgadniać cenę i terminy prezentacji.',
        'Nie pośredniczymy w płatnościach i nie przechowujemy pieniędzy. Ostateczną umowę strony zawierają między sobą, poza aplikacją.',
      ],
    },
    {
      title: 'Twoje konto',
      paragraphs: [
        'Zakładając konto, podaj prawdziwe dane: imię, nazwisko, adres e-mail i numer telefonu. Konto jest osobiste — nie udostępniaj go innym.',
        'Numer telefonu potwierdzasz kodem SMS, a adres e-mail kodem numerycznym z wiadomości.',
        'Konto możesz usunąć w każdej chwili w Profilu (pozycja „usuń konto” na dole ekranu). Usunięcie jest nieodwracalne i obejmuje wszystkie dane, oferty i rozmowy.',
      ],
    },
    {
      title: 'Publikowanie ofert',
      paragraphs: [
        'Każda nowa oferta przechodzi moderację zdjęć, opisu i ceny. Odrzucamy oferty niezgodne ze standardami platformy, zawierające treści niedozwolone (zob. część II) lub naruszające prawa innych osób.',
        'Weryfikacja trwa do 24 godzin roboczych.',
      ],
    },
    {
      title: 'Prowizja agentów',
      paragraphs: [
        'Użytkownicy z rolą „Agent” mogą publikować oferty z zadeklarowaną prowizją od 0% do 10%. Kupujący widzi ją na karcie oferty jako kwotę brutto, bez dodatkowych opłat. Prowizję rozliczają między sobą kupujący i agent, poza aplikacją.',
      ],
    },
  ],
}

export const communityRules: TermsPart = {
  heading: 'II. Zasady społecznościowe i moderacja',
  sections: [
    {
      title: 'Zero tolerancji',
      paragraphs: [
        'Treści obraźliwe, mowa nienawiści, spam, oszustwa, treści dla dorosłych i naruszenia praw autorskich prowadzą do usunięcia oferty lub konta — w rażących przypadkach bez ostrzeżenia.',
      ],
    },
    {
      title: 'Zgłaszanie naruszeń',
      paragraphs: [
        'Każdy zalogowany użytkownik może zgłosić naruszenie wprost z aplikacji:',
        {
          lead: 'Oferta',
          text: ' — przycisk „⋯” w prawym górnym rogu szczegółów oferty, a następnie „Zgłoś ofertę”.',
        },
        {
          lead: 'Użytkownik',
          text: ' — przycisk „⋯” w nagłówku rozmowy w Dealroom, a następnie „Zgłoś użytkownika”.',
        },
        'Zgłoszenia trafiają do zespołu moderacji i są rozpatrywane w ciągu 24 godzin. Po potwierdzeniu naruszenia ukrywamy ofertę, czasowo blokujemy konto albo je usuwamy.',
      ],
    },
    {
      title: 'Blokowanie użytkowników',
      paragraphs: [
        'Użytkownika zablokujesz w tych samych miejscach, pod przyciskiem „⋯”. Od tej chwili jego oferty znikają z radaru i wyszukiwania, rozmowy z nim znikają z listy „Wiadomości”, a nowe wiadomości od niego nie docierają.',
        'Blokada działa tylko po Twojej stronie, a druga osoba nie dostaje powiadomienia. Możesz ją zdjąć w każdej chwili w Profilu, w sekcji „Zablokowani użytkownicy”.',
      ],
    },
    {
      title: 'Treści niedozwolone',
      paragraphs: [
        'Oferty, opisy, wiadomości i opinie nie mogą zawierać treści wulgarnych, obraźliwych ani dyskryminujących, gróźb, zachęt do przemocy lub czynów niezgodnych z prawem, reklam alkoholu, tytoniu, hazardu ani kryptowalut typu „pump-and-dump”.',
        'Zabronione są też wszelkie próby wyłudzenia płatności poza aplikacją: oszustwa na zaliczkę, phishing i fałszywe linki do płatności.',
      ],
    },
  ],
}

export const privacyPolicy: TermsPart = {
  heading: 'III. Polityka prywatności',
  sections: [
    {
      title: 'Kto przetwarza dane',
      paragraphs: [
        'Administratorem danych jest właściciel marki Brontavi™ z siedzibą w Polsce. W sprawach prywatności napisz do nas:',
        { mailSubject: 'Brontavi — prywatność / RODO' },
      ],
    },
    {
      title: 'Jakie dane zbieramy',
      paragraphs: [
        {
          lead: 'Dane konta:',
          text: ' imię, nazwisko, e-mail i telefon, a opcjonalnie zdjęcie profilowe oraz — u agentów — nazwa firmy.',
        },
        { lead: 'Treści, które publikujesz:', text: ' oferty, zdjęcia i wiadomości w Dealroom.' },
        {
          lead: 'Lokalizacja:',
          text: ' tylko podczas korzystania z aplikacji, aby pokazać oferty w okolicy i obsłużyć radar.',
        },
        {
          lead: 'Dane techniczne:',
          text: ' model urządzenia, wersja systemu i identyfikator instalacji do powiadomień push. Nie śledzimy Cię w innych aplikacjach.',
        },
      ],
    },
    {
      title: 'Po co',
      paragraphs: [
        'Dane służą wyłącznie działaniu usługi: ofertom, dopasowaniom radaru, rozmowom, weryfikacji konta i moderacji. Nie tworzymy profili reklamowych i nie przekazujemy danych do celów marketingowych.',
      ],
    },
    {
      title: 'Brak śledzenia',
      paragraphs: [
        'Nie śledzimy Cię w innych aplikacjach ani na stronach internetowych. Aplikacja nie zawiera narzędzi reklamowych ani analitycznych.',
      ],
    },
    {
      title: 'Jak długo przechowujemy',
      paragraphs: [
        'Dane konta i oferty przechowujemy tak długo, jak istnieje konto. Po usunięciu konta (w Profilu) kasujemy wszystkie dane w ciągu najwyżej 30 dni.',
      ],
    },
    {
      title: 'Twoje prawa (RODO)',
      paragraphs: [
        'Masz prawo dostępu do swoich danych, ich sprostowania, usunięcia, ograniczenia przetwarzania i przeniesienia, prawo sprzeciwu oraz prawo skargi do Prezesa Urzędu Ochrony Danych Osobowych. Wniosek wyślij na adres:',
        { mailSubject: 'Brontavi — wniosek RODO' },
      ],
    },
    {
      title: 'Uprawnienia systemowe',
      paragraphs: [
        { lead: 'Aparat i biblioteka zdjęć:', text: ' tylko gdy dodajesz zdjęcia do własnej oferty.' },
        {
          lead: 'Lokalizacja:',
          text: ' tylko podczas korzystania z aplikacji — radar i odległość do miejsca prezentacji. Nic w tle.',
        },
        {
          lead: 'Powiadomienia:',
          text: ' alerty radaru, wiadomości z Dealroom i statusy ofert. Nigdy reklamy.',
        },
        {
          lead: 'Face ID / Touch ID:',
          text: ' opcjonalne logowanie bez hasła kluczem Passkey. Dane biometryczne nigdy nie opuszczają urządzenia.',
        },
        { lead: 'Kalendarz:', text: ' opcjonalnie, gdy zapisujesz potwierdzoną prezentację.' },
      ],
    },
    {
      title: 'Bezpieczeństwo',
      paragraphs: [
        'Dane przesyłamy wyłącznie szyfrowanym połączeniem. Hasła przechowujemy na serwerze tylko w postaci skrótów, a tokeny logowania są zaszyfrowane na Twoim urządzeniu.',
      ],
    },
  ],
}

export const contact = {
  heading: 'IV. Kontakt i pełna treść',
  help: 'Pomoc techniczna i sprawy ogólne:',
  mailSubject: 'Brontavi — pomoc',
  fullVersions: 'Pełne, prawnie wiążące wersje dokumentów znajdziesz po publikacji na naszej stronie:',
}
