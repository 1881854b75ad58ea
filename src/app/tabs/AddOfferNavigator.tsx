import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack'

import { type AddOfferParamList, reuseOpenPages } from '@/core/navigation'
import { useOfferStore } from '@/features/add-offer'

import { pageLayout } from '../PageFrame'
import { pendingPage } from '../PendingPage'

const Stack = createNativeStackNavigator<AddOfferParamList>()

const screenOptions: NativeStackNavigationOptions = {
  headerShown: false,
  animation: 'slide_from_right',
  animationDuration: 320,
  gestureEnabled: false,
  fullScreenGestureEnabled: false,
}

const stepOf = (route: keyof AddOfferParamList) => Number(route.slice('Step'.length))

const pendingStep = (current: number) => pendingPage('addOffer.stepper.title', { current, total: 6 })

const steps = {
  Step1: pendingStep(1),
  Step2: pendingStep(2),
  Step3: pendingStep(3),
  Step4: pendingStep(4),
  Step5: pendingStep(5),
  Step6: pendingStep(6),
}

/** The listing wizard. */
export const AddOfferNavigator = () => (
  <Stack.Navigator
    screenOptions={screenOptions}
    screenLayout={pageLayout}
    // The state of the tabs has this stack only after its first move.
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
