import type * as React from 'react'
import type * as ReactNative from 'react-native'

// Nothing is laid out in tests, and a list draws only what it has room for: this gives it a screen and rows to measure.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const box = (width: number, height: number) => () => ({ x: 0, y: 0, width, height })
  return {
    ...jest.requireActual<object>('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: box(393, 852),
    measureFirstChildLayout: box(393, 852),
    measureItemLayout: box(393, 80),
  }
})

// An animated blur sets its strength straight on the native view, which tests don't have.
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
