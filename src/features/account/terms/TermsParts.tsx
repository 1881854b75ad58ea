import ExternalLink from 'lucide-react-native/icons/external-link'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { BRONTAVI_CONTACT_EMAIL, mailtoBrontaviSubject } from '@/core/support'
import { haptic } from '@/platform/haptics'
import { links } from '@/platform/links'
import { Icon, Text, type Theme, Touchable, useStyles, useTheme } from '@/ui'

import { type Paragraph, type TermsPart } from './termsDocument'

const open = (url: string) => {
  haptic('selection')
  void links.open(url)
}

type PartProps = Partial<TermsPart> & { heading: string } & Pick<ViewProps, 'onLayout' | 'children'>

/** Starts exactly at its heading, because `onLayout` tells where to scroll. */
export const Part = ({ heading, sections = [], onLayout, children }: PartProps) => (
  <View onLayout={onLayout} style={styles.part}>
    <Text role="heading" style={styles.heading}>
      {heading}
    </Text>
    {sections.map(({ title, paragraphs }, index) => (
      <View key={title} style={styles.section}>
        <Text role="heading" style={styles.title}>{`${index + 1}. ${title}`}</Text>
        {paragraphs.map((paragraph, position) => (
          <ParagraphView key={position} paragraph={paragraph} />
        ))}
      </View>
    ))}
    {children}
  </View>
)

function ParagraphView({ paragraph }: { paragraph: Paragraph }) {
  if (typeof paragraph === 'string') return <Text style={styles.paragraph}>{paragraph}</Text>
  if ('mailSubject' in paragraph) return <MailLink subject={paragraph.mailSubject} />
  return (
    <View style={styles.point}>
      <Text style={styles.paragraph}>•</Text>
      <Text style={[styles.paragraph, styles.rest]}>
        <Text style={styles.lead}>{paragraph.lead}</Text>
        {paragraph.text}
      </Text>
    </View>
  )
}

export function MailLink({ subject }: { subject: string }) {
  const color = useLinkColor()
  return (
    <Text role="link" color={color} onPress={() => open(mailtoBrontaviSubject(subject))} style={styles.paragraph}>
      {BRONTAVI_CONTACT_EMAIL}
    </Text>
  )
}

export function WebLink({ url }: { url: string }) {
  const color = useLinkColor()
  const themed = useStyles(createStyles)
  return (
    <Touchable role="link" label={url} onPress={() => open(url)} style={themed.web}>
      <Text color={color} numberOfLines={1} style={styles.rest}>
        {url}
      </Text>
      <Icon icon={ExternalLink} size={17} color={color} />
    </Touchable>
  )
}

const useLinkColor = () => (useTheme().isDark ? '#0A84FF' : '#0071e3')

const styles = StyleSheet.create({
  part: { marginTop: 32 },
  heading: { fontSize: 20, lineHeight: 26, fontWeight: '800', letterSpacing: -0.4 },
  section: { marginTop: 20, gap: 8 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  paragraph: { fontSize: 15, lineHeight: 23 },
  point: { flexDirection: 'row', gap: 10 },
  lead: { fontWeight: '700' },
  rest: { flex: 1 },
})

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    web: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.small,
      minHeight: 48,
      paddingHorizontal: space.large,
      borderRadius: radius.medium,
      backgroundColor: colors.fill,
    },
  })
