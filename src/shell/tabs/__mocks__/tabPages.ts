// Tests of the tab navigator don't need the pages.
const EmptyPage = () => null

export const tabPages = { Radar: EmptyPage, Ulubione: EmptyPage, Wiadomości: EmptyPage, Profil: EmptyPage }
