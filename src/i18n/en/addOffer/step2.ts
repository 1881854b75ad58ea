export const step2 = {
  header: 'Location',
  sections: {
    searchAddress: 'Find the address',
    locality: 'Locality',
    country: 'Country',
    city: 'City',
    district: 'District',
  },
  placeholders: {
    street: 'e.g. Main St 12',
  },
  streetBuildingHint: 'Add a building number (e.g. Main St 12)',
  localityHint:
    'The locality name comes from the map and the address. To change it, move the pin or enter a street with a number.',
  villageHint: {
    unknown: 'If the map does not know this place, add its name after the house number, e.g. “Leśna 12, Wólka Mała”.',
    noStreets: 'If it has no streets, enter “{{address}}, {{name}}”.',
    street: 'If “{{name}}” is a street, add the place after the house number, e.g. “Leśna 12, Wólka Mała”.',
  },
  countryHint: 'We detect the country from the map (e.g. Poland, Spain). If it is wrong, move the pin.',
  exactLocation: {
    label: 'Exact location',
    on: 'ON: buyers see the street name and number (e.g. “Reymonta 12”) and a precise pin.',
    off: 'OFF: buyers see only the street name (e.g. “Reymonta”, no number) and an approximate ~250 m area.',
  },
  mapTip: {
    title: 'Move the map',
    subtitle: 'Pinch to zoom. The pin must mark the exact spot of the property.',
  },
  myLocation: {
    a11y: 'Use my location',
  },
  footerHint: {
    poland:
      'The pin must match the actual location of the property. In Poland, you can refine the city and district from the list; outside the large metropolitan areas, the locality name comes from the map.',
    international:
      'Outside Poland, the city and locality come only from the map and the address; the Polish city list does not apply. Set the pin and enter the exact address with its number.',
  },
  confirm: {
    title: 'Check the location',
    subtitle: 'Make sure the pin marks the right place.',
    labels: {
      cityDistrict: 'City and district',
      country: 'Country',
      address: 'Address',
    },
    pinIsFar: 'The pin is far from this address',
    buttons: {
      edit: 'Edit',
      confirm: 'Confirm',
    },
    fallbacks: {
      noExactAddress: 'No exact address',
    },
  },
  alerts: {
    missingNumber: {
      title: 'Building number missing',
      message: 'Please enter the full address with number, e.g. Main St 12.',
    },
    addressNotFound: {
      title: 'Address not found',
      message: 'Check the street and number, or place the pin yourself.',
    },
    districtNotFound: {
      title: 'District not found',
      message: 'Could not locate: {{district}}, {{city}}.',
    },
    locationDenied: {
      title: 'No access to your location',
      message: 'Allow Brontavi to use your location in your phone settings, or place the pin yourself.',
    },
    locationFailed: {
      title: 'Could not find your location',
      message: 'Try again or place the pin yourself.',
    },
  },
}
