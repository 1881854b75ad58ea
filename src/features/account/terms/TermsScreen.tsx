import { useRef } from 'react'
import { type LayoutChangeEvent, type ScrollView, StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { SITE_ORIGIN } from '@/domain/offerLinks'
import { Button, Text, withHaptic } from '@/ui'

import { ModalPage } from '../ModalPage'
import { communityRules, contact, introduction, privacyPolicy, termsOfUse } from './termsDocument'
import { MailLink, Part, WebLink } from './TermsParts'

/** The terms of use, the community rules and the privacy policy in one Polish document. */
export function TermsScreen({ navigation, route }: RootScreenProps<'Terms'>) {
  const { t } = useI18n()
  const isPrivacy = route.params?.initialScrollTo === 'privacy'
  const scroll = useRef<ScrollView>(null)
  const hasScrolled = useRef(false)

  // Scrolls only once, because later layout events must not undo the reader's own scrolling.
  const showPrivacy = ({ nativeEvent }: LayoutChangeEvent) => {
    if (!isPrivacy || hasScrolled.current) return
    hasScrolled.current = true
    const y = Math.max(0, nativeEvent.layout.y - 16)
    requestAnimationFrame(() => scroll.current?.scrollTo({ y, animated: true }))
  }

  return (
    <ModalPage
      scrollRef={scroll}
      title={t(isPrivacy ? 'account.terms.privacyTitle' : 'account.terms.title')}
      onClose={navigation.goBack}
      right={
        <Button
          kind="plain"
          size="small"
          color="info"
          title={t('common.done')}
          label={t(isPrivacy ? 'account.terms.closePrivacy' : 'account.terms.close')}
          onPress={withHaptic('selection', () => navigation.goBack())}
        />
      }
    >
      <View style={styles.document}>
        <Text role="heading" style={styles.title}>
          {introduction.title}
        </Text>
        <Text variant="caption">{introduction.updated}</Text>
        <Text style={styles.lead}>{introduction.lead}</Text>
        <Part {...termsOfUse} />
        <Part {...communityRules} />
        <Part {...privacyPolicy} onLayout={showPrivacy} />
        <Part heading={contact.heading}>
          <View style={styles.contact}>
            <Text>{contact.help}</Text>
            <MailLink subject={contact.mailSubject} />
            <Text>{contact.fullVersions}</Text>
            <WebLink url={`${SITE_ORIGIN}/regulamin`} />
            <WebLink url={`${SITE_ORIGIN}/polityka-prywatnosci`} />
          </View>
        </Part>
      </View>
    </ModalPage>
  )
}

const styles = StyleSheet.create({
  document: { paddingTop: 20, paddingHorizontal: 20, paddingBottom: 60 },
  title: { marginBottom: 6, fontSize: 26, lineHeight: 32, fontWeight: '800', letterSpacing: -0.6 },
  lead: { marginTop: 14, fontSize: 16, lineHeight: 24 },
  contact: { marginTop: 12, gap: 10 },
})
