import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack'

import { type AddOfferParamList, reuseOpenPages } from '@/core/navigation'
import { useOfferStore } from '@/features/add-offer'

import { lazyPage } from '../layout/lazyPage'
import { pageLayout } from '../layout/PageFrame'

const Stack = createNativeStackNavigator<AddOfferParamList>()

const screenOptions: NativeStackNavigationOptions = {
  headerShown: false,
  animation: 'slide_from_right',
  animationDuration: 320,
  gestureEnabled: false,
  fullScreenGestureEnabled: false,
}

const stepOf = (route: keyof AddOfferParamList) => Number(route.slice('Step'.length))

const wizard = () => import('@/features/add-offer/pages')

const steps = {
  Step1: lazyPage(async () => (await wizard()).TypeStep),
  Step2: lazyPage(async () => (await wizard()).PlaceStep),
  Step3: lazyPage(async () => (await wizard()).ParametersStep),
  Step4: lazyPage(async () => (await wizard()).PriceStep),
  Step5: lazyPage(async () => (await wizard()).MediaStep),
  Step6: lazyPage(async () => (await wizard()).SummaryStep),
}

/** The listing wizard. */
export const AddOfferNavigator = () => (
  <Stack.Navigator
    screenOptions={screenOptions}
    screenLayout={pageLayout}
    // Each step reports itself, because the state of the tabs lacks this stack until its first navigation.
    screenListeners={({ route }) => ({ focus: () => useOfferStore.getState().setCurrentStep(stepOf(route.name)) })}
    UNSTABLE_router={reuseOpenPages}
  >
    <Stack.Screen name="Step1" component={steps.Step1} />
    <Stack.Screen name="Step2" component={steps.Step2} />
    <Stack.Screen name="Step3" component={steps.Step3} />
    <Stack.Screen name="Step4" component={steps.Step4} />
    <Stack.Screen name="Step5" component={steps.Step5} />
    <Stack.Screen name="Step6" component={steps.Step6} />
  </Stack.Navigator>
)
