import { type RefObject } from 'react'
import { LayoutAnimation } from 'react-native'

import { type ListHandle } from '@/ui'

/** The rows take so long to find their new places; new ones fade in, and others out. A browser shows them at once. */
export function moveNextLayout<Row>(list: RefObject<ListHandle<Row> | null>, duration: number) {
  list.current?.prepareForLayoutAnimationRender()
  LayoutAnimation.configureNext({
    duration,
    create: { type: 'easeIn', property: 'opacity', duration: Math.round(duration * 0.85) },
    update: { type: 'keyboard' },
    delete: { type: 'easeOut', property: 'opacity', duration: Math.round(duration * 0.7) },
  })
}
