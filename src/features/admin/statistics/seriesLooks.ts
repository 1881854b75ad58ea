import CircleUser from 'lucide-react-native/icons/circle-user'
import Eye from 'lucide-react-native/icons/eye'
import House from 'lucide-react-native/icons/house'
import UserPlus from 'lucide-react-native/icons/user-plus'

import { type IconGlyph } from '@/ui'

import { type SeriesId } from './series'

export const seriesLooks: readonly { id: SeriesId; title: string; color: string; icon: IconGlyph }[] = [
  { id: 'pageViews', title: 'Wizyty', color: '#10b981', icon: Eye },
  { id: 'uniqueViews', title: 'Unikalne IP', color: '#3b82f6', icon: CircleUser },
  { id: 'offers', title: 'Oferty', color: '#ec4899', icon: House },
  { id: 'users', title: 'Rejestracje', color: '#8b5cf6', icon: UserPlus },
]
