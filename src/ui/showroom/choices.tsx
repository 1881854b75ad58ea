/*
 * Shows the pieces with which a user picks something: menus, gates, days, times, wheels and
 * photos. Each sample component plays the parent, keeping the value in state and handing it back
 * down, because the controls themselves report a choice through callbacks. `choiceSections` lists
 * the samples for the showroom, and each entry is mounted separately, so the two photo grids don't
 * share their lists.
 */
import Bell from 'lucide-react-native/icons/bell'
import Flag from 'lucide-react-native/icons/flag'
import Lock from 'lucide-react-native/icons/lock'
import Map from 'lucide-react-native/icons/map'
import Radio from 'lucide-react-native/icons/radio'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { useState } from 'react'
import { View } from 'react-native'

import { showDialog } from '@/core/dialog'

import { ActionMenu } from '../ActionMenu'
import { Button } from '../Button'
import { GateCard } from '../GateCard'
import { DayChoice, TimeChoice } from '../inputs/DayAndTimeChoice'
import { SideBySide } from '../page/SideBySide'
import { PhotoBox } from '../photos/PhotoBox'
import { PhotoStrip } from '../photos/PhotoStrip'
import { PhotoTiles } from '../photos/PhotoTiles'
import { moveItem } from '../photos/tileOrder'
import { WheelColumn } from '../wheel/WheelColumn'
import { Row } from './Row'
import { samplePhoto } from './samplePhoto'
import { type ShowroomSection } from './Showroom'

function Menus() {
  // One value for all three overlays, so at most one is open; undefined closes them all.
  const [open, setOpen] = useState<'menu' | 'account' | 'phone'>()
  const close = () => setOpen(undefined)
  // Returns a handler instead of opening the dialog at once, so it can be called with a title
  // while rendering. `void` drops the result of `showDialog`.
  const tell = (title: string) => () => void showDialog({ title })
  return (
    <Row>
      <Button size="small" kind="soft" title="Menu" onPress={() => setOpen('menu')} />
      <Button size="small" kind="soft" title="Gate" onPress={() => setOpen('account')} />
      <Button size="small" kind="soft" title="Strict gate" onPress={() => setOpen('phone')} />
      <ActionMenu
        isOpen={open === 'menu'}
        onClose={close}
        actions={[
          { title: 'Zgłoś ofertę', icon: Flag, color: '#FF9F0A', onPress: tell('Zgłoszenie') },
          { title: 'Zablokuj sprzedającego', icon: Lock, color: 'danger', onPress: tell('Blokada') },
        ]}
      />
      <GateCard
        isOpen={open === 'account'}
        onClose={close}
        icon={Radio}
        title="Zaloguj się, by aktywować Radar"
        text="Radar pamięta Twoje kryteria i pilnuje nowych ofert."
        points={[
          { icon: Bell, text: 'Powiadomienia o dopasowaniach' },
          { icon: Lock, text: 'Bezpieczne konto' },
        ]}
      >
        <Button title="Zaloguj się" onPress={close} />
        <Button title="Załóż konto" kind="soft" onPress={close} />
        <Button title="Później" kind="plain" color="textMuted" onPress={close} />
      </GateCard>
      <GateCard
        isOpen={open === 'phone'}
        onClose={close}
        isStrict
        icon={ShieldCheck}
        title="Załóż bezpłatne konto"
        text="Za darmo zobaczysz każdą ofertę."
      >
        <Button title="Zarejestruj się" onPress={close} />
      </GateCard>
    </Row>
  )
}

/**
 * Months count from 0, so 2 is March. Days past the end of the month roll over: index 12 asks for
 * day 32 and gets the first of April. The list is made once, so the selected day remains the very
 * object that is in it.
 */
const days = Array.from({ length: 21 }, (_, index) => new Date(2026, 2, 20 + index))
const times = ['08:00', '08:30', '09:00', '09:30', '10:00', '10:30', '11:00', '11:30', '12:00', '12:30', '13:00']

/**
 * Both day pickers share one value, and so do both time pickers: a choice in one shows in the
 * other. The first offers only ten of the 21 days, so a later day picked below isn't among its
 * options.
 */
function Dates() {
  const [day, setDay] = useState<Date | null>(days[2]!)
  const [time, setTime] = useState<string | null>('10:00')
  return (
    <>
      <DayChoice label="Dzień wizyty" days={days.slice(0, 10)} value={day} onChange={setDay} />
      <TimeChoice label="Godzina wizyty" times={times} value={time} onChange={setTime} />
      <DayChoice label="Dzień otwarty" layout="row" color="warning" days={days} value={day} onChange={setDay} />
      <TimeChoice label="Od" layout="row" color="warning" times={times} value={time} onChange={setTime} />
    </>
  )
}

/**
 * The empty string stands for no choice and gets a label of its own below. The numbers run from 15
 * to 364.
 */
const areas = ['', ...Array.from({ length: 350 }, (_, index) => String(15 + index))]
const areaOptions = areas.map(value => ({ value, label: value ? `${value} m²` : 'Wybierz' }))
const roomOptions = ['', '1', '2', '3', '4'].map(value => ({ value, label: value || '–' }))

/**
 * Only the area and the rooms react. The other two wheels have fixed values and ignore changes,
 * one of them being disabled as well.
 */
function Wheels() {
  const [area, setArea] = useState('')
  const [rooms, setRooms] = useState('3')
  return (
    <>
      <WheelColumn
        title="Powierzchnia"
        value={area}
        options={areaOptions}
        onChange={setArea}
        hint={area ? undefined : 'Przewiń, aby wybrać'}
      />
      <SideBySide>
        <WheelColumn title="Pokoje" value={rooms} options={roomOptions} onChange={setRooms} />
        <WheelColumn title="Piętro" value="2" options={roomOptions} onChange={() => {}} />
        <WheelColumn title="Rok budowy" value="" options={roomOptions} onChange={() => {}} disabled />
      </SideBySide>
    </>
  )
}

/** The sample photo in different colours, to tell the tiles apart. */
const photoOf = (index: number) => ({
  key: String(index),
  source: samplePhoto.replace('ffeccb', ['ff0000', '00ff00', '0000ff', 'ffff00', 'ff00ff'][index]!),
  progress: index === 3 ? 42 : undefined,
})

/**
 * Applies moves with the same `moveItem` that the grid uses for its preview, so a dropped photo
 * stays where it was shown. Only the version with buttons has a tile for adding, which shifts its
 * photos by one place.
 */
function Photos({ sorting }: { sorting: 'drag' | 'buttons' }) {
  // The photo at index 3 stays at 42 percent for good, to keep the progress display in view. Keys
  // come from the starting order and move along with the photos. There are five colours, so a
  // sixth photo would need another one.
  const [photos, setPhotos] = useState(() => [0, 1, 2, 3, 4].map(photoOf))
  return (
    <PhotoTiles
      photos={photos}
      coverTitle="Okładka"
      sorting={sorting}
      onRemove={key => setPhotos(list => list.filter(photo => photo.key !== key))}
      onMove={(key, index) => setPhotos(list => moveItem(list, key, index))}
      add={sorting === 'buttons' ? { title: 'Dodaj zdjęcia', onPress: () => {} } : undefined}
    />
  )
}

function Plan() {
  // Null shows the empty box; picking sets the sample photo and removing goes back to null.
  const [plan, setPlan] = useState<string | null>(null)
  return (
    <PhotoBox
      source={plan}
      icon={Map}
      title="Dodaj rzut"
      onPick={() => setPlan(samplePhoto)}
      onRemove={() => setPlan(null)}
    />
  )
}

export const choiceSections: ShowroomSection[] = [
  { title: 'Menu and gates', render: Menus },
  { title: 'Days and times', render: Dates },
  { title: 'Wheels', render: Wheels },
  { title: 'Photos to drag', render: () => <Photos sorting="drag" /> },
  { title: 'Photos with buttons', render: () => <Photos sorting="buttons" /> },
  { title: 'One picture', render: Plan },
  {
    title: 'Strip of photos',
    // The negative margin cancels the page's horizontal padding of 20, so the strip can run to the
    // edges of the content.
    render: () => (
      <View style={{ marginHorizontal: -20 }}>
        <PhotoStrip photos={[samplePhoto, samplePhoto, samplePhoto]} label="Zdjęcie" onPress={() => {}} />
      </View>
    ),
  },
]
