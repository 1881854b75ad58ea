import { NavigationBar } from 'expo-navigation-bar'
import { StatusBar } from 'expo-status-bar'

/** Colours the icons of the status bar and of Android's navigation bar. The last one rendered wins. */
export const SystemBars = ({ signs }: { signs: 'light' | 'dark' }) => (
  <>
    <StatusBar style={signs} />
    <NavigationBar style={signs} />
  </>
)
