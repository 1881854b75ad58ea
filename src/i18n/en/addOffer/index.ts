import { common } from './common'
import { step1 } from './step1'
import { step2 } from './step2'
import { step3 } from './step3'
import { step4 } from './step4'
import { step5 } from './step5'
import { step6 } from './step6'
import { validation } from './validation'

export const addOffer = {
  stepBlockDefault: 'Complete this step to continue.',
  stepBlockPrefix: 'Complete: {{fields}}.',
  button: {
    add: 'Add listing',
    next: 'Next',
    incomplete: 'Something is missing',
    discovery: 'Discovery',
    live: 'Live',
    lightTheme: 'Light',
  },
  validation,
  fieldHint: {
    shortenBy: 'Shorten by {{count}} {{unit}}',
    missingChars: '{{count}} more {{unit}} needed (min. {{min}})',
  },
  stepper: {
    title: 'STEP {{current}} OF {{total}}',
    canProceed: 'You can continue',
    completeStep: 'Complete this step',
    alerts: {
      stepByStep: {
        title: 'One step at a time',
        message: 'Complete the steps in order. The next one opens when you finish this one.',
      },
      completeData: {
        title: 'Missing details',
      },
    },
  },
  common,
  step1,
  step2,
  step3,
  step4,
  step5,
  step6,
}
