import { useState } from 'react'

import { getPublicMapPresentation } from '@/domain/publicPosition'

import { LocationMap, PlaceChoice, PolandScopeNote } from '.'

const flat = { lat: 52.2297, lng: 21.0122, offerId: 1, viewerIsOwner: false }
const exact = getPublicMapPresentation({ ...flat, isExactLocation: true })
const hidden = getPublicMapPresentation({ ...flat, isExactLocation: false })

function Places() {
  const [city, setCity] = useState('Gdańsk')
  const [several, setSeveral] = useState<readonly string[]>(['Oliwa', 'Chełm'])
  const toggle = (name: string) =>
    setSeveral(several.includes(name) ? several.filter(other => other !== name) : [...several, name])
  const choice = {
    city,
    onCityPress: setCity,
    cityHeading: 'Miasto',
    chosenDistricts: several,
    onDistrictPress: toggle,
  }
  return (
    <>
      <PlaceChoice {...choice} districtHeading={`Dzielnice (${city})`} />
      <PlaceChoice {...choice} districtHeading={`Dzielnice (${city})`} isCompact color="info" />
      <PolandScopeNote />
      <PolandScopeNote variant="compact" />
    </>
  )
}

export const placeSections = [
  { title: 'Place', render: Places },
  {
    title: 'Location',
    render: () => (
      <>
        <LocationMap place={hidden} label="Lokalizacja oferty" />
        <LocationMap place={exact} label="Podgląd na mapie" pinTitle="Twoja nieruchomość" isStill />
      </>
    ),
  },
]
