import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { Button, Icon, Text, type Theme, useStyles, useTheme } from '@/ui'

import { type FavoritesScope } from '../scopes'
import { cardLook } from './cardLook'
import { type ListReason } from './explainList'

type EmptyNoticeProps = {
  reason: ListReason
  scope: FavoritesScope | null
}

/** In place of the cards: why there are none, and a way on. */
export function EmptyNotice({ reason, scope }: EmptyNoticeProps) {
  const styles = useStyles(createStyles)
  const look = cardLook(useTheme(), scope)
  return (
    <Animated.View entering={FadeIn.duration(200)} style={[styles.notice, look.card]}>
      <View style={[styles.disc, { backgroundColor: look.factGround }]}>
        <Icon icon={reason.icon} size={22} color={look.fact} />
      </View>
      <View style={styles.texts}>
        <Text variant="heading">{reason.title}</Text>
        <Text variant="caption">{reason.text}</Text>
        <Button
          title={reason.action}
          size="small"
          kind="soft"
          color={look.accent}
          onPress={reason.run}
          style={styles.action}
        />
      </View>
    </Animated.View>
  )
}

const createStyles = ({ space, shadow }: Theme) =>
  StyleSheet.create({
    notice: {
      flexDirection: 'row',
      gap: space.medium,
      marginHorizontal: 20,
      padding: space.large,
      borderRadius: 24,
      borderWidth: 1,
      boxShadow: shadow.card,
    },
    disc: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
    texts: { flex: 1, gap: 2 },
    action: { alignSelf: 'flex-start', marginTop: space.small },
  })
