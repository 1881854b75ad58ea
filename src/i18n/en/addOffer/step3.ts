export const step3 = {
  header: 'Property details',
  sections: {
    area: 'Floor area',
    plotArea: 'Plot area',
    housePlotArea: 'Plot size',
    details: 'Key facts',
    amenities: 'Amenities',
    heating: 'Heating',
    landRegistry: 'Land registry',
  },
  placeholders: {
    apartmentNumber: 'Unit number (e.g. 14)',
    landRegistryNumber: 'Land registry number (e.g. WA4N/00012345/6)',
  },
  pickers: {
    rooms: 'Rooms',
    floor: 'Floor',
    year: 'Year built',
  },
  wheelHint: 'Scroll to choose',
  heating: {
    none: 'Not specified',
    district: 'District heating',
    gas: 'Gas',
    electric: 'Electric',
    heatPump: 'Heat pump',
    coalPellet: 'Coal / pellet',
    other: 'Other',
  },
  furnished: 'Furnished',
  amenities: {
    balcony: 'Balcony / terrace',
    parking: 'Parking',
    storage: 'Storage / cellar',
    elevator: 'Elevator',
    garden: 'Garden',
    twoLevel: 'Two-level',
  },
  landRegistry: {
    validFormat: 'Valid number format. We use the number only for verification.',
    invalidFormat: 'Invalid land registry format. Use the pattern: WA4N/00012345/6',
    privacy:
      'These details are private. We use them only to check the property’s legal status (for example, that it is free of debt), and they make your listing more credible. We never publish them or share them without your explicit consent.',
  },
  footerHint: {
    withLandRegistry:
      'Floor area and technical details let people compare your listing with others, and the estimates in the next step are based on them. Fill in the fields in order: later sections unlock as you complete the earlier ones. For a plot, the area is enough.',
    withoutLandRegistry:
      'Floor area and technical details let people compare your listing with others, and the estimates in the next step are based on them. Land registry verification covers only the Polish register, so it does not apply to properties outside Poland.',
  },
}
