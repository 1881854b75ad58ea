import { readFileSync } from 'node:fs'
import { join } from 'node:path'

import { type View } from './screen'

const read = (file: string) => readFileSync(join(__dirname, '../../node_modules/react-native-reanimated', file), 'utf8')

const SETTLED_MS = 1000
const FORGOTTEN_MS = 2000

type Look = { viewTag: number; styleProps: object; time: number }

/**
 * The native half of Reanimated. It moves views without React, and keeps each view's latest style until React has been
 * told of it.
 */
export function makeMotion() {
  const flags = JSON.parse(read('src/featureFlags/staticFlags.json')) as Record<string, boolean>
  // Some versions drop old styles even if React hasn't been told of them.
  const forgets = read('Common/cpp/reanimated/Fabric/updates/AnimatedPropsRegistry.cpp').includes('removeUpdatesOlder')
  let looks: Look[] = []

  return {
    /** There is no UI thread here: no value is newer than the one that the app has set. */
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
    /** Reports the final style of an animation. */
    end: ({ tag }: View, styleProps: object) => void looks.push({ viewTag: tag, styleProps, time: Date.now() }),
  }
}
