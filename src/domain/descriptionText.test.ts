/*
 * Checks pairs of a raw description and its displayed text: markers, tags, entities, blank lines
 * and a plain "<".
 */
import { formatOfferDescriptionForDisplay } from './descriptionText'

// In the row with two paragraphs, the breaks from "</p>" shrink to one, and the next "<p>" leaves
// the space before "Dwa".
test.each([
  [null, ''],
  ['<!-- brontavi-otodom:123 --> <!--BRONTAVI_VERIFY:a\nb--><!-- x -->', ''],
  ['Dom BRONTAVI_VERIFY:aB1.x== z ogrodem', 'Dom == z ogrodem'],
  ['Dom<p> <small>Import OtoDom, oferta 5</small> </p>', 'Dom'],
  ['Jeden\nDwa\n\n\n\nTrzy', 'Jeden\nDwa\n\nTrzy'],
  ['<p>Jeden</p><p>Dwa</p>', 'Jeden\n Dwa'],
  ['<p class="MsoNormal">Z edytora<o:p></o:p></p>', 'Z edytora'],
  ['<!-- a --> Dom <!-- bez końca', 'Dom <!-- bez końca'],
  ['<ul><li>Jeden</li><li>Dwa<br/>Trzy&nbsp;&amp;lt; 4</li></ul>', 'Jeden\n Dwa\nTrzy < 4'],
  ['Czynsz < 500 zł', 'Czynsz < 500 zł'],
])('the description %j is shown as %j', (description, text) => {
  expect(formatOfferDescriptionForDisplay(description)).toBe(text)
})
