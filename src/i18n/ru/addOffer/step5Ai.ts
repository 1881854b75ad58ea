export const step5Ai = {
  generate: 'Шаблон ИИ',
  generateGpt: 'Описание GPT Mini',
  generating: 'Анализируем...',
  generatingGpt: 'GPT анализирует район…',
  gptRequiresLogin: 'Войдите в аккаунт, чтобы создать описание с GPT Mini.',
  gptErrorTitle: 'Генератор описаний',
  gptFailed: 'Не удалось создать описание GPT.',
  gptInsufficientData: 'Заполните на предыдущих шагах тип недвижимости, местоположение (метку) и параметры.',
  gptPrice: 'Цена',
  gptRent: 'Аренда в месяц',
  descriptionPlaceholder: 'Пусть генератор изучит объект и напишет описание — или введите его сами…',
}
