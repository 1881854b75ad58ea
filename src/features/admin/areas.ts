/*
 * Describes the console's areas as data: what a row shows and what it opens. An area opens either
 * a lazily loaded modal, its `Piece`, or a page named in `page`. Each `Piece` wraps a dynamic
 * import, so listing the areas here doesn't load the code of their modals. An area with a `queue`
 * has a number of waiting items, which its `subtitle` can turn into text.
 */
import Activity from 'lucide-react-native/icons/activity'
import Building from 'lucide-react-native/icons/building-2'
import ChartLine from 'lucide-react-native/icons/chart-line'
import CloudDownload from 'lucide-react-native/icons/cloud-download'
import Flag from 'lucide-react-native/icons/flag'
import Handshake from 'lucide-react-native/icons/handshake'
import Radar from 'lucide-react-native/icons/radar'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Users from 'lucide-react-native/icons/users'

import { type AnyColor, type IconGlyph, lazyWithPreload, type PreloadableComponent } from '@/ui'

import { type AdminQueue } from './queues'
import { formatCount } from './shared/formatCount'

/**
 * The type lets both `Piece` and `page` be absent, so the compiler won't notice a new area that
 * opens nothing.
 */
export type AdminArea = {
  /**
   * Identifies the area and has to be unique in the list. It is separate from `queue`, even where
   * both have the same text.
   */
  key: string
  title: string
  /** Text below the title, by the number of waiting items. */
  subtitle?: (waiting: number) => string
  icon: IconGlyph
  color: AnyColor
  /** Queue whose count is shown in a badge. */
  queue?: AdminQueue
  /** A sheet or modal over the profile. */
  Piece?: PreloadableComponent<{ visible: boolean; onClose: () => void }>
  /** A page of its own, in place of the sheet. */
  page?: 'AdminRidUrud'
}

/** The areas of the console in the order of their rows. */
export const areas: readonly AdminArea[] = [
  {
    key: 'offers',
    title: 'Baza Ofert',
    // The wording after the number fits any count, so it needs no plural forms.
    subtitle: waiting => (waiting > 0 ? `${waiting} do weryfikacji` : 'Brak oczekujących'),
    icon: Building,
    color: 'info',
    queue: 'offers',
    Piece: lazyWithPreload(async () => (await import('./listings/Moderation')).AdminOffersModal),
  },
  {
    key: 'kei',
    title: 'Amer KEI',
    // Ignores the count, as do the other fixed subtitles: these areas have no queue.
    subtitle: () => 'Import ofert z panelu KEI AMER (Warszawa)',
    icon: CloudDownload,
    color: 'purple',
    page: 'AdminRidUrud',
  },
  {
    key: 'users',
    title: 'Użytkownicy',
    icon: Users,
    color: 'purple',
    Piece: lazyWithPreload(async () => (await import('./users/Users')).AdminUsersModal),
  },
  {
    key: 'reports',
    title: 'Zgłoszenia UGC',
    // Polish verbs agree with the number, hence the three forms: 1 oczekuje, 3 oczekują, 5
    // oczekuje. With nothing waiting, the text describes the area instead.
    subtitle: waiting =>
      waiting > 0
        ? `${formatCount(waiting, 'oczekuje', 'oczekują', 'oczekuje')} na reakcję`
        : 'Oferty i użytkownicy — moderacja',
    icon: Flag,
    color: 'danger',
    queue: 'reports',
    Piece: lazyWithPreload(async () => (await import('./reports/Reports')).AdminContentReportsModal),
  },
  {
    key: 'core',
    title: 'Brontavi™ CORE',
    subtitle: () => 'Centrum dowodzenia — CPU, RAM, dysk, LIVE',
    icon: Activity,
    color: 'accent',
    Piece: lazyWithPreload(async () => (await import('./server/CommandCentre')).AdminCoreCommandCenterModal),
  },
  {
    key: 'radar',
    title: 'Analityka Rivezo',
    icon: Radar,
    color: 'warning',
    Piece: lazyWithPreload(async () => (await import('./radar/RadarAnalytics')).AdminRadarAnalyticsModal),
  },
  {
    key: 'statistics',
    title: 'Statystyki',
    subtitle: () => 'Analityka systemu — jak w Centrali WWW',
    icon: ChartLine,
    color: 'info',
    Piece: lazyWithPreload(async () => (await import('./statistics/Statistics')).AdminStatisticsModal),
  },
  {
    key: 'deals',
    title: 'Dealroom Check',
    subtitle: () => 'Lista dealroomów i uczestników',
    icon: Handshake,
    color: 'success',
    Piece: lazyWithPreload(async () => (await import('./deals/DealroomCheck')).AdminDealroomCheckModal),
  },
  {
    key: 'verifications',
    title: 'Weryfikacja prawna',
    // The noun changes with the number: 1 zgłoszenie, 3 zgłoszenia, 5 zgłoszeń. The words after it
    // stay the same.
    subtitle: waiting =>
      waiting > 0
        ? `${formatCount(waiting, 'zgłoszenie', 'zgłoszenia', 'zgłoszeń')} do weryfikacji`
        : 'Brak oczekujących KW',
    icon: ShieldCheck,
    color: 'accent',
    queue: 'verifications',
    Piece: lazyWithPreload(async () => (await import('./landRegister/LandRegister')).AdminLegalVerificationModal),
  },
]
