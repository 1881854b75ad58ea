import { button } from './button'
import { common } from './common'
import { step1 } from './step1'
import { step2 } from './step2'
import { step3 } from './step3'
import { step4 } from './step4'
import { step5 } from './step5'
import { step6 } from './step6'
import { validation } from './validation'

export const addOffer = {
  stepBlockDefault: 'Uzupełnij ten krok, aby przejść dalej.',
  stepBlockPrefix: 'Uzupełnij: {{fields}}.',
  button,
  validation,
  fieldHint: {
    shortenBy: 'Skróć o {{count}} {{unit}}',
    missingChars: 'Wpisz jeszcze {{count}} {{unit}} (min. {{min}})',
  },
  stepper: {
    title: 'KROK {{current}} Z {{total}}',
    canProceed: 'Możesz iść dalej',
    completeStep: 'Uzupełnij ten krok',
    alerts: {
      stepByStep: {
        title: 'Krok po kroku',
        message: 'Wypełniaj kroki po kolei. Następny otworzy się, gdy skończysz bieżący.',
      },
      completeData: {
        title: 'Uzupełnij dane',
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
