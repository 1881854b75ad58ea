import { createContext, useContext } from 'react'

export const SplashDone = createContext(false)

/** What would disturb the splash (questions, links, live news) waits until this is true. */
export const useSplashDone = () => useContext(SplashDone)
