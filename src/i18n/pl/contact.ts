export const contact = {
  brand: 'Brontavi™ Contact',
  brandDealrooms: 'Brontavi™ Dealrooms',
  write: 'Napisz',
  writeA11y: 'Napisz wiadomość do {{name}}',
  peerFallback: 'Użytkownik #{{id}}',
  empty: {
    title: 'Rozmowy bezpośrednie',
    subtitle: 'Tu znajdziesz czaty 1:1 z innymi użytkownikami Brontavi™, niezwiązane z żadną ofertą.',
    hint: 'Aby zacząć rozmowę, dotknij „Napisz” na wizytówce partnera lub w profilu użytkownika.',
  },
  list: {
    directBadge: 'Direct',
    edit: 'Edytuj',
    done: 'Gotowe',
    editHint: 'Przeciągnij, aby zmienić kolejność. Dotknij nazwy, aby ją edytować.',
    manageHint: 'Zarządzaj listą rozmów',
    deleteTitle: 'Usunąć rozmowę?',
    deleteMessage: 'Historia czatu z {{name}} zostanie trwale usunięta. Tej operacji nie można cofnąć.',
    deleteConfirm: 'Usuń',
    deleteCancel: 'Anuluj',
    deleteFailed: 'Nie udało się usunąć rozmowy.',
    renameTitle: 'Nazwa wyświetlana',
    renamePlaceholder: 'Np. Agent — centrum',
    renameSave: 'Zapisz',
  },
  chat: {
    eyebrow: 'Brontavi™ Contact',
    placeholder: 'Napisz wiadomość…',
  },
  floating: {
    title: 'Aktywne czaty',
  },
  errors: {
    title: 'Wiadomość',
    loginRequired: 'Zaloguj się, aby wysłać wiadomość.',
    openFailed: 'Nie udało się otworzyć czatu.',
    serverNotReady: 'Bezpośrednie wiadomości wymagają aktualizacji serwera Brontavi™. Spróbuj ponownie za chwilę.',
  },
  push: {
    channel: 'Wiadomości bezpośrednie',
    title: 'Wiadomość',
  },
}
