export const common = {
  yes: 'Tak',
  no: 'Nie',
  groundFloor: 'Parter',
  pickerEmpty: '‒',
  cancel: 'Anuluj',
  settings: 'Ustawienia',
  super: 'Super',
  alerts: {
    authError: {
      title: 'Zaloguj się',
      message: 'Aby opublikować ofertę, zaloguj się na swoje konto.',
    },
    completeOffer: {
      title: 'Dokończ ofertę',
      fixData: 'Uzupełnij dane',
    },
    validation: {
      title: 'Sprawdź dane',
      landRegistryFormat: 'Numer księgi wieczystej ma niepoprawny format. Użyj wzoru: WA4N/00012345/6',
    },
    error: {
      title: 'Nie udało się opublikować oferty',
    },
    verificationRequired: {
      title: 'Potwierdź swoje dane',
      message:
        'Aby opublikować ofertę musisz najpierw potwierdzić: {{missing}}.\n\nPrzejdź do Profilu → Dane kontaktowe i dokończ weryfikację SMS-em oraz kodem z e-maila.',
      missingPhone: 'numer telefonu',
      missingEmail: 'adres e-mail',
      and: 'oraz',
      goToProfile: 'Przejdź do Profilu',
    },
  },
}
