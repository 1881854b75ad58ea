export const step1 = {
  headerPrefix: 'Add ',
  headerSuffix: 'listing',
  sections: {
    transaction: 'Listing goal',
    propertyType: 'Property type',
    condition: 'Finish condition',
  },
  tapTip: {
    title: 'Start here',
    subtitle: 'Choose sale or rent and the next fields will appear.',
  },
  optionTapHint: 'Tap to select',
  transaction: {
    sell: 'Sale',
    rent: 'Rent',
  },
  propertyType: {
    flat: 'Apartment',
    house: 'House',
    plot: 'Plot',
    premises: 'Commercial unit',
  },
  condition: {
    ready: 'Move-in ready',
    renovation: 'To renovate',
    developer: 'Developer standard',
  },
  footerHint:
    'The listing goal, property type, and condition decide how your listing looks and which radars and filters it matches. Choose the actual condition to avoid misunderstandings at first contact.',
}
