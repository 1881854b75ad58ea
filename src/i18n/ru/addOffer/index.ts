import { common } from './common'
import { step1 } from './step1'
import { step2 } from './step2'
import { step3 } from './step3'
import { step4 } from './step4'
import { step5 } from './step5'
import { step6 } from './step6'
import { validation } from './validation'

export const addOffer = {
  stepBlockDefault: 'Заполните этот шаг, чтобы продолжить.',
  stepBlockPrefix: 'Заполните: {{fields}}.',
  button: {
    add: 'Добавить',
    next: 'Далее',
    incomplete: 'Не хватает данных',
    discovery: 'Discovery',
    live: 'Live',
    lightTheme: 'Светлая',
  },
  validation,
  fieldHint: {
    shortenBy: 'Сократите на {{count}} {{unit}}',
    missingChars: 'Ещё {{count}} {{unit}} (мин. {{min}})',
  },
  stepper: {
    title: 'ШАГ {{current}} ИЗ {{total}}',
    canProceed: 'Можно продолжать',
    completeStep: 'Заполните этот шаг',
    alerts: {
      stepByStep: {
        title: 'Шаг за шагом',
        message: 'Заполняйте шаги по порядку. Следующий откроется, когда вы закончите текущий.',
      },
      completeData: {
        title: 'Не хватает данных',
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
