export const validation = {
  step1: {
    transaction: {
      label: 'Listing goal',
      action: 'Choose whether you are selling or renting out.',
    },
    propertyType: {
      label: 'Property type',
      action: 'Choose a property type.',
    },
    condition: {
      label: 'Finish condition',
      action: 'Choose the finish condition.',
    },
  },
  step2: {
    map: {
      label: 'Map pin',
      action: 'Place the pin on the map.',
    },
    locality: {
      label: 'Locality',
      actionPl: 'Wait for geocoding or select city and district.',
      actionIntl: 'Set the pin — the locality name will fill in from the map.',
    },
    street: {
      label: 'Street and building number',
      action: 'Enter street with number (min. {{min}} characters, e.g. Main St 12).',
    },
    streetApprox: {
      label: 'Street name (approximate location)',
      action: 'Enter street name without number (min. {{min}} characters).',
    },
    streetIntl: {
      label: 'Address or pin',
      action: 'Enter a street or keep only the pin with a confirmed locality.',
    },
  },
  step3: {
    plotArea: {
      label: 'Plot area',
      action: 'Enter plot size in m² (greater than 0).',
    },
    housePlotArea: {
      label: 'Plot size (house)',
      action: 'Select plot size in m² (greater than 0).',
    },
    area: {
      label: 'Floor area',
      action: 'Select the floor area in m².',
    },
    rooms: {
      label: 'Number of rooms',
      action: 'Select the number of rooms.',
    },
    floor: {
      label: 'Floor',
      action: 'Select floor (e.g. Ground or 3).',
    },
    year: {
      label: 'Year built',
      action: 'Select the year built.',
    },
  },
  step4: {
    priceSell: {
      label: 'Total price',
      action: 'Enter sale price (greater than 0).',
    },
    priceRent: {
      label: 'Monthly rent',
      action: 'Enter monthly rent (greater than 0).',
    },
  },
  step5: {
    photos: {
      label: 'Listing photos',
      action: 'Add at least {{min}} photo — use “Open gallery”.',
    },
    title: {
      label: 'Listing title',
      actionShort: 'Enter {{count}} more {{unit}}.',
      actionLong: 'Shorten the title to {{max}} characters.',
    },
  },
}
