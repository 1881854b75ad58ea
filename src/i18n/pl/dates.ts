/** Words and formats of dates: `D` day, `M` month, `ddd` weekday, `HH` or `hh A` hours. */
export const dates = {
  // Genitive, as in "5 marca".
  months: [
    'stycznia',
    'lutego',
    'marca',
    'kwietnia',
    'maja',
    'czerwca',
    'lipca',
    'sierpnia',
    'września',
    'października',
    'listopada',
    'grudnia',
  ],
  shortMonths: ['sty', 'lut', 'mar', 'kwi', 'maj', 'cze', 'lip', 'sie', 'wrz', 'paź', 'lis', 'gru'],
  // Starts with Sunday, like `getDay()`.
  weekdays: ['niedziela', 'poniedziałek', 'wtorek', 'środa', 'czwartek', 'piątek', 'sobota'],
  shortWeekdays: ['niedz.', 'pon.', 'wt.', 'śr.', 'czw.', 'pt.', 'sob.'],
  forms: {
    day: 'D.MM.YYYY',
    longDay: 'D MMMM YYYY',
    fullDay: 'dddd, D MMMM YYYY',
    weekday: 'ddd',
    dayAndMonth: 'D MMM',
    shortDay: 'ddd, D MMM',
    time: 'HH:mm',
    dayAndTime: 'D.MM.YYYY, HH:mm',
    dayMonthAndTime: 'DD.MM, HH:mm',
    shortDayAndTime: 'ddd, D MMM, HH:mm',
  },
}
