import { createContext, useContext } from 'react'

export const SplashDone = createContext(false)

/** True after the splash. Dialogs, links and live news wait for it. */
export const useSplashDone = () => useContext(SplashDone)
