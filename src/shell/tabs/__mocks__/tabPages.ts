// Tests of the frame around the pages don't need the pages.
const EmptyPage = () => null

export const tabPages = { Radar: EmptyPage, Ulubione: EmptyPage, Wiadomości: EmptyPage, Profil: EmptyPage }
