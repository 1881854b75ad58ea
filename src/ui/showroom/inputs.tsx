/*
 * Shows buttons and input components in their selected, disabled, busy, secure and failed forms.
 * Most inputs are controlled: the local component holds the value, passes it down and stores what
 * the change callback reports, so the samples respond to use. Samples meant to stand still get a
 * fixed value and an empty callback, or a default value that the field manages itself. The
 * exported array pairs each group with its title; the buttons need no state and are written inline
 * there.
 */
import AtSign from 'lucide-react-native/icons/at-sign'
import Building from 'lucide-react-native/icons/building'
import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import Lock from 'lucide-react-native/icons/lock'
import { useState } from 'react'

import { Button } from '../Button'
import { Icon } from '../Icon'
import { AmountField } from '../inputs/AmountField'
import { Chip } from '../inputs/Chip'
import { CodeField } from '../inputs/CodeField'
import { SegmentedControl } from '../inputs/SegmentedControl'
import { StepButtons } from '../inputs/StepButtons'
import { Switch } from '../inputs/Switch'
import { TextField } from '../inputs/TextField'
import { Text } from '../Text'
import { Row } from './Row'
import { type ShowroomSection } from './Showroom'

const nothing = () => {}

/**
 * Each control has its own state, so a choice in one leaves the others alone. The chips share
 * `type` and compare it with their own value, which keeps at most one of them selected.
 */
function Choices() {
  const [type, setType] = useState('flat')
  // Without the explicit union, TypeScript would infer `string` from the initial value, and the
  // state would accept values that no option has. The same holds for `scope` and `panel`.
  const [role, setRole] = useState<'private' | 'agent'>('private')
  const [scope, setScope] = useState<'mine' | 'favorites'>('mine')
  const [panel, setPanel] = useState<'houses' | 'auctions'>('houses')
  // Drives two switches at once. The second shows the opposite value and negates what it reports
  // before storing it: switching it on stores false, which turns the first one off.
  const [isOn, setIsOn] = useState(true)
  return (
    <>
      <Row>
        <Chip title="Mieszkanie" isSelected={type === 'flat'} onPress={() => setType('flat')} />
        <Chip title="Dom" icon={House} isSelected={type === 'house'} onPress={() => setType('house')} />
        <Chip title="Lokal" color="info" isSelected={type === 'shop'} onPress={() => setType('shop')} />
        <Chip title="Działka" disabled onPress={nothing} />
      </Row>
      <SegmentedControl
        options={[
          { value: 'mine', title: 'Moje', icon: House },
          { value: 'favorites', title: 'Ulubione', icon: Heart },
        ]}
        value={scope}
        onChange={setScope}
      />
      <SegmentedControl
        options={[
          { value: 'private', title: 'Osoba prywatna' },
          { value: 'agent', title: 'Agent' },
        ]}
        value={role}
        onChange={setRole}
        color={role === 'agent' ? 'warning' : 'accent'}
      />
      <SegmentedControl
        kind="choice"
        options={[
          {
            value: 'houses',
            title: 'Dni otwarte',
            count: 3,
            // A function instead of a ready element, because the icon's colour depends on whether
            // this option is selected.
            picture: isSelected => <Icon icon={House} color={isSelected ? 'accent' : 'textMuted'} />,
          },
          {
            value: 'auctions',
            title: 'Licytacje na żywo',
            count: 120,
            countColor: 'purple',
            // Purple is used for the icon, the count and the `glow` of this option, so all three
            // need changing together.
            picture: isSelected => <Icon icon={Heart} color={isSelected ? 'purple' : 'textMuted'} />,
          },
        ]}
        value={panel}
        glow={panel === 'houses' ? 'accent' : 'purple'}
        onChange={setPanel}
      />
      <Row>
        <Switch label="Powiadomienia" value={isOn} onChange={setIsOn} />
        <Switch label="Odwrotnie" value={!isOn} onChange={value => setIsOn(!value)} color="success" />
        <Switch label="Zablokowany" value disabled onChange={nothing} />
      </Row>
    </>
  )
}

/**
 * Fields with `value` and `onChangeText` are controlled from here. Those with `defaultValue` only
 * start with that text, and later edits never reach this component.
 */
function Fields() {
  const [email, setEmail] = useState('')
  const [password, setPassword] = useState('tajne-haslo')
  // Starts with 20 characters, so the counter has something to count towards the limit of 70.
  const [title, setTitle] = useState('Słoneczne mieszkanie')
  const [text, setText] = useState('')
  return (
    <>
      <TextField
        label="E-mail"
        icon={AtSign}
        placeholder="anna@example.com"
        keyboardType="email-address"
        autoCapitalize="none"
        value={email}
        onChangeText={setEmail}
      />
      <TextField placeholder="Hasło" icon={Lock} isSecure value={password} onChangeText={setPassword} />
      <TextField label="Telefon" keyboardType="phone-pad" defaultValue="601 234 567" status="success" />
      <TextField
        label="Tytuł"
        value={title}
        onChangeText={setTitle}
        maxLength={70}
        hasCounter
        hint="Co wyróżnia ofertę?"
      />
      <TextField label="Biuro" icon={Building} defaultValue="B" error="Podaj nazwę agencji." />
      <TextField label="Opis" multiline value={text} onChangeText={setText} placeholder="Kilka zdań o okolicy" />
      <TextField label="Zablokowane" disabled defaultValue="Kraków" />
    </>
  )
}

/**
 * Takes the sign from the comparison and the digits from the absolute value, so that the
 * typographic minus isn't followed by a hyphen. A step of -50000 gives "−50k" and 1000 gives
 * "+1k". Zero would count as positive, and 1500 would give "+1.5k".
 */
const formatStep = (step: number) => `${step < 0 ? '−' : '+'}${Math.abs(step) / 1000}k`

function Amounts() {
  // Kept as the text of the field and converted only for the step buttons. An empty text becomes
  // null there, since `Number('')` would be 0 and pass for a real price. The number they report is
  // turned back into text, so both controls edit the same value.
  const [price, setPrice] = useState('1250000')
  // Stays text throughout. The placeholder shows a decimal comma, and `Number('55,5')` is NaN, so
  // any arithmetic would first need the comma replaced.
  const [area, setArea] = useState('')
  return (
    <>
      <AmountField label="Cena" value={price} onChange={setPrice} isGrouped maxLength={11} unit="zł" />
      <StepButtons
        value={price ? Number(price) : null}
        onChange={value => setPrice(String(value))}
        steps={[-50000, -5000, -1000, 1000, 5000, 50000]}
        titleOf={formatStep}
        labelOf={formatStep}
      />
      <AmountField label="Powierzchnia" placeholder="np. 55,5" value={area} onChange={setArea} hasDecimals unit="m²" />
      <Text variant="caption">{`${price || '–'} · ${area || '–'}`}</Text>
    </>
  )
}

function Codes() {
  // One string per box, with an empty string for a box not filled in yet. The length of the array
  // sets the number of boxes, here two filled and two empty. The field below keeps its four
  // digits, because its callback stores nothing.
  const [code, setCode] = useState(['4', '2', '', ''])
  return (
    <>
      <CodeField label="Kod SMS" boxes={code} onChange={setCode} />
      <CodeField label="Zły kod" boxes={['1', '2', '3', '4']} onChange={nothing} hasError />
    </>
  )
}

/**
 * The sections are listed in the order of this array. Entries with state refer to named
 * components, whose hooks must run during a React render.
 */
export const inputSections: ShowroomSection[] = [
  {
    title: 'Buttons',
    render: () => (
      <>
        <Button title="Zaloguj się" onPress={nothing} />
        <Button title="Zapisz w ulubionych" icon={Heart} kind="soft" onPress={nothing} />
        <Button title="Wyślij kod na mój adres" kind="outline" onPress={nothing} />
        <Button title="Anuluj" kind="quiet" onPress={nothing} />
        <Button title="Usuń konto" color="danger" onPress={nothing} />
        <Button title="Sprawdzam" isBusy onPress={nothing} />
        <Button title="Niedostępne" disabled onPress={nothing} />
        <Row>
          <Button title="Małe" size="small" onPress={nothing} />
          <Button title="Agent" size="small" color="warning" icon={Building} onPress={nothing} />
          <Button title="Czekam" size="small" kind="soft" isBusy onPress={nothing} />
          <Button title="Więcej" size="small" kind="plain" onPress={nothing} />
        </Row>
      </>
    ),
  },
  { title: 'Choices', render: Choices },
  { title: 'Fields', render: Fields },
  { title: 'Amounts', render: Amounts },
  { title: 'Code', render: Codes },
]
