import { readPrivateNote } from './privateNote'

test('reads the original data of an imported listing, as far as it is valid', () => {
  const snapshot = {
    fullDraft: { floor: 0 },
    contactHints: {},
    descriptionOriginalHtml: '<p>Cicha&nbsp;<b>okolica</b></p>',
  }
  const note = { userNote: ' Klucze ', importExternalId: 21, importSnapshotJson: JSON.stringify(snapshot) }
  expect(readPrivateNote({ success: true, note })).toMatchObject({
    userNote: 'Klucze',
    sourceId: '21',
    isSourceActive: null,
    original: { floor: 0, contact: { name: '', phone: '', address: '' }, description: 'Cicha okolica' },
  })
  expect(readPrivateNote({ success: true, note: { importSnapshotJson: '{' } })?.original.contact).toBeNull()
  expect(readPrivateNote({ note })).toBeNull()
})
