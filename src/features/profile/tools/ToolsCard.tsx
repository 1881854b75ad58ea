import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { type ComponentType, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { Collapsible, Icon, Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

import { MetalIconWell, MetalWell } from './MetalWell'
import { TitaniumPlate } from './TitaniumPlate'
import { AuctionGavelIcon, ImportStarsIcon, OpenHouseDoorIcon } from './ToolIcons'

type Tool = {
  id: 'insider' | 'auction' | 'openHouse'
  Picture: ComponentType
  route: 'AdminNativeImport' | 'AuctionHub' | 'OpenHouseHub'
}

const tools: readonly Tool[] = [
  { id: 'insider', Picture: ImportStarsIcon, route: 'AdminNativeImport' },
  { id: 'auction', Picture: AuctionGavelIcon, route: 'AuctionHub' },
  { id: 'openHouse', Picture: OpenHouseDoorIcon, route: 'OpenHouseHub' },
]

/** Tools for sellers: importing a listing, auctions, open houses. */
export function ToolsCard() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [isOpen, setIsOpen] = useState(true)
  return (
    <View style={styles.shell}>
      <View style={styles.face}>
        <TitaniumPlate />
        <Collapsible
          overline={t('profile.proExtras.eyebrow')}
          title={t('profile.proExtras.title')}
          label={t(isOpen ? 'profile.proExtras.collapseTools' : 'profile.proExtras.expandTools')}
          isOpen={isOpen}
          onToggle={() => setIsOpen(!isOpen)}
        >
          <View style={styles.content}>
            <Text variant="caption" style={styles.quiet}>
              {t('profile.proExtras.lead')}
            </Text>
            {tools.map(tool => (
              <ToolRow key={tool.id} {...tool} />
            ))}
            <Text variant="caption" align="center" style={styles.quiet}>
              {t('profile.proExtras.footer')}
            </Text>
          </View>
        </Collapsible>
      </View>
    </View>
  )
}

function ToolRow({ id, Picture, route }: Tool) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const title = t(`profile.proExtras.features.${id}.title`)
  const subtitle = t(`profile.proExtras.features.${id}.subtitle`)
  return (
    <Touchable
      label={`${title}. ${subtitle}`}
      pressedScale={0.992}
      onPress={withHaptic('light', () => navigate(route))}
    >
      <MetalWell style={styles.row}>
        <MetalIconWell>
          <Picture />
        </MetalIconWell>
        <View style={styles.texts}>
          <View style={styles.titleRow}>
            <Text variant="strong" style={styles.title}>
              {title}
            </Text>
            <Text variant="badge" numberOfLines={1} style={styles.tag}>
              {t(`profile.proExtras.features.${id}.tag`)}
            </Text>
          </View>
          <Text variant="caption" style={styles.quiet}>
            {subtitle}
          </Text>
        </View>
        <Icon icon={ChevronRight} size={18} color={styles.quiet.color} />
      </MetalWell>
    </Touchable>
  )
}

const createStyles = ({ isDark, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    shell: { borderRadius: radius.huge, boxShadow: shadow.floating },
    face: { overflow: 'hidden', paddingHorizontal: space.large, paddingVertical: 10, borderRadius: radius.huge },
    content: { gap: 10, paddingBottom: 6 },
    quiet: { color: isDark ? '#A9B2BF' : '#29313C' },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.medium, padding: space.medium },
    texts: { flex: 1, minWidth: 0, gap: 2 },
    titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.small },
    title: { flexShrink: 1 },
    tag: {
      paddingHorizontal: 6,
      paddingVertical: 1,
      borderRadius: 6,
      overflow: 'hidden',
      fontSize: 9,
      letterSpacing: 0.5,
      textTransform: 'uppercase',
      color: isDark ? '#C9D2DE' : '#1D242D',
      backgroundColor: isDark ? 'rgba(0,0,0,0.35)' : 'rgba(255,255,255,0.35)',
    },
  })
