import { readFileSync } from 'node:fs'
import { join } from 'node:path'

import { type View } from './screen'

const read = (file: string) => readFileSync(join(__dirname, '../../node_modules/react-native-reanimated', file), 'utf8')

const SETTLED_MS = 1000
const FORGOTTEN_MS = 2000

type Look = { viewTag: number; styleProps: object; time: number }

/**
 * The native half of the animation package. It moves views without React, and keeps the last look of each until it has
 * told React of it.
 */
export function makeMotion() {
  const flags = JSON.parse(read('src/featureFlags/staticFlags.json')) as Record<string, boolean>
  // Some versions forget old looks, told or not.
  const forgets = read('Common/cpp/reanimated/Fabric/updates/AnimatedPropsRegistry.cpp').includes('removeUpdatesOlder')
  let looks: Look[] = []

  return {
    /** Its thread stands still here: no value is newer than the one that the app has set. */
    worklets: { synchronizableGetBlocking: () => false },
    reanimated: {
      getStaticFeatureFlag: (name: string) => flags[name],
      getSettledUpdates: () => {
        const isOlder = (look: Look, ms: number) => look.time < Date.now() - ms
        if (forgets) looks = looks.filter(look => !isOlder(look, FORGOTTEN_MS))
        const settled = looks.filter(look => isOlder(look, SETTLED_MS))
        looks = looks.filter(look => !settled.includes(look))
        return settled
      },
    },
    /** A motion has come to its end. */
    end: ({ tag }: View, styleProps: object) => void looks.push({ viewTag: tag, styleProps, time: Date.now() }),
  }
}
