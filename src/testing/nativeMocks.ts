import type * as React from 'react'
import type * as ReactNative from 'react-native'

// Tests have no layout, and FlashList renders only rows that fit. This mock gives it the size of a screen and of rows.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const box = (width: number, height: number) => () => ({ x: 0, y: 0, width, height })
  return {
    ...jest.requireActual<object>('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: box(393, 852),
    measureFirstChildLayout: box(393, 852),
    measureItemLayout: box(393, 80),
  }
})

// Reanimated sets the intensity of a blur on the native view, which tests don't have.
jest.mock('expo-blur', () => {
  const { Component, createElement } = jest.requireActual<typeof React>('react')
  const { View } = jest.requireActual<typeof ReactNative>('react-native')
  return {
    BlurView: class extends Component {
      setNativeProps() {}
      render = () => createElement(View, this.props)
    },
  }
})
