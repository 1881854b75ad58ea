export const block = {
  title: 'Zablokować tego użytkownika?',
  titleNamed: 'Zablokować użytkownika {{name}}?',
  body: 'Od tej chwili nie zobaczysz jego ofert, wiadomości ani recenzji.',
  conversations: 'Trwające rozmowy w Dealroom zostaną ukryte z Twojej listy.',
  undo: 'Możesz odblokować w dowolnym momencie z poziomu ekranu Profilu.',
  note: 'Blokada działa po Twojej stronie — drugi użytkownik nie dostaje powiadomienia.',
  confirm: 'Zablokuj',
  errors: {
    titles: {
      CANNOT_BLOCK_ADMIN: 'Nie można zablokować',
      CANNOT_BLOCK_SELF: 'Nie można zablokować',
      INVALID_USER_ID: 'Brak danych',
      default: 'Nie udało się zablokować',
    },
    texts: {
      CANNOT_BLOCK_ADMIN:
        'Tego konta nie można zablokować — to administrator Brontavi™ odpowiedzialny za moderację. Jeśli masz problem, napisz na {{email}}.',
      CANNOT_BLOCK_SELF:
        'Nie można zablokować siebie. Jeśli chcesz przerwać korzystanie z konta, usuń je w Profilu (link „usuń konto" na dole ekranu).',
      INVALID_USER_ID: 'Nie udało się ustalić, kogo blokujesz. Spróbuj odświeżyć ekran i powtórzyć.',
      default: 'Spróbuj ponownie za chwilę. Jeśli problem się powtarza, napisz na {{email}}.',
    },
  },
}
