import { useNavigation, useNavigationState } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'

import { type TextKey, type TextParams, useI18n } from '@/core/i18n'
import { Header, useInsets } from '@/ui'

/** A page that is still to be built: it opens, shows its title and goes back. */
export function pendingPage(title: TextKey, params?: TextParams) {
  return function PendingPage() {
    const { t } = useI18n()
    const insets = useInsets()
    const navigation = useNavigation()
    const hasPageBelow = useNavigationState(({ type, index }) => type === 'stack' && index > 0)
    return (
      <View style={[styles.page, { paddingTop: insets.top + 12 }]}>
        <Header title={t(title, params)} onBack={hasPageBelow ? navigation.goBack : undefined} />
      </View>
    )
  }
}

const styles = StyleSheet.create({ page: { flex: 1, paddingHorizontal: 20 } })
