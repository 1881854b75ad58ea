import { NavigationBar } from 'expo-navigation-bar'
import { StatusBar } from 'expo-status-bar'

/** The clock above the app and, on some Android phones, the buttons below it. The last one that was drawn has the say. */
export const SystemBars = ({ signs }: { signs: 'light' | 'dark' }) => (
  <>
    <StatusBar style={signs} />
    <NavigationBar style={signs} />
  </>
)
