/*
 * Renders one long scrolling page of sample components, grouped into titled sections, with a
 * switch between the light and the dark theme on top. `Showroom` holds the chosen theme and
 * provides it, and `Page` below it draws the sections: first those collected here, then those the
 * app hands in.
 */
import { type ReactNode, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { type ResolvedTheme, useResolvedTheme } from '@/core/theme'

import { Header } from '../Header'
import { SegmentedControl } from '../inputs/SegmentedControl'
import { OverlayHost } from '../layers/OverlayHost'
import { useInsets } from '../layers/useInsets'
import { Text } from '../Text'
import { ThemeProvider, useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { basicSections } from './basics'
import { chatSections } from './chat'
import { choiceSections } from './choices'
import { indicatorSections } from './indicators'
import { inputSections } from './inputs'
import { layerSections } from './layers'
import { pageSections } from './page'
import { stateSections } from './states'

/**
 * `render` is used as a component, so it may call hooks. It has to remain the same function
 * between renders, or React would mount the section anew and lose its state. Titles serve as keys
 * and must differ.
 */
export type ShowroomSection = { title: string; render: () => ReactNode }

const ownSections = [
  ...basicSections,
  ...indicatorSections,
  ...inputSections,
  ...choiceSections,
  ...pageSections,
  ...chatSections,
  ...layerSections,
  ...stateSections,
]

/**
 * `as const` keeps the values as the literals 'light' and 'dark' instead of any string, which fits
 * them to `setMode`.
 */
const themes = [
  { value: 'light', title: 'Light' },
  { value: 'dark', title: 'Dark' },
] as const

export type ShowroomProps = {
  /** The features' own components, handed in by the app. */
  sections?: readonly ShowroomSection[]
}

/** For development: shows every component in every state and both themes, instead of the app. */
export function Showroom({ sections = [] }: ShowroomProps) {
  const resolved = useResolvedTheme()
  // The resolved theme only sets the start; from then on the switch alone decides.
  const [mode, setMode] = useState<ResolvedTheme>(resolved)
  return (
    <ThemeProvider mode={mode}>
      <OverlayHost>
        <Page sections={[...ownSections, ...sections]}>
          <SegmentedControl options={themes} value={mode} onChange={setMode} />
        </Page>
      </OverlayHost>
    </ThemeProvider>
  )
}

/**
 * A component of its own because `useStyles` must run below the `ThemeProvider` to follow the
 * switch.
 */
function Page({ sections, children }: { sections: readonly ShowroomSection[]; children: ReactNode }) {
  const styles = useStyles(createStyles)
  const insets = useInsets()
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingTop: insets.top + 16, paddingBottom: insets.bottom + 40 }]}
      keyboardShouldPersistTaps="handled"
    >
      <Header title="Showroom" subtitle="Every piece in every state" />
      {children}
      {sections.map(section => (
        <View key={section.title} style={styles.section}>
          <Text variant="overline">{section.title}</Text>
          <section.render />
        </View>
      ))}
    </ScrollView>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    content: { width: '100%', maxWidth: 560, alignSelf: 'center', paddingHorizontal: 20, gap: space.huge },
    section: { gap: space.medium },
  })
