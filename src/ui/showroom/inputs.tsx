import AtSign from 'lucide-react-native/icons/at-sign'
import Building from 'lucide-react-native/icons/building'
import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import Lock from 'lucide-react-native/icons/lock'
import { useState } from 'react'

import { Button } from '../Button'
import { Chip } from '../Chip'
import { CodeField } from '../CodeField'
import { Segments } from '../Segments'
import { Switch } from '../Switch'
import { TextField } from '../TextField'
import { Row } from './Row'
import { type ShowroomSection } from './Showroom'

const nothing = () => {}

function Choices() {
  const [type, setType] = useState('flat')
  const [role, setRole] = useState<'private' | 'agent'>('private')
  const [scope, setScope] = useState<'mine' | 'favourites'>('mine')
  const [isOn, setIsOn] = useState(true)
  return (
    <>
      <Row>
        <Chip title="Mieszkanie" isSelected={type === 'flat'} onPress={() => setType('flat')} />
        <Chip title="Dom" icon={House} isSelected={type === 'house'} onPress={() => setType('house')} />
        <Chip title="Lokal" color="info" isSelected={type === 'shop'} onPress={() => setType('shop')} />
        <Chip title="Działka" disabled onPress={nothing} />
      </Row>
      <Segments
        options={[
          { value: 'mine', title: 'Moje', icon: House },
          { value: 'favourites', title: 'Ulubione', icon: Heart },
        ]}
        value={scope}
        onChange={setScope}
      />
      <Segments
        options={[
          { value: 'private', title: 'Osoba prywatna' },
          { value: 'agent', title: 'Agent' },
        ]}
        value={role}
        onChange={setRole}
        color={role === 'agent' ? 'warning' : 'accent'}
      />
      <Row>
        <Switch label="Powiadomienia" value={isOn} onChange={setIsOn} />
        <Switch label="Odwrotnie" value={!isOn} onChange={value => setIsOn(!value)} color="success" />
        <Switch label="Zablokowany" value disabled onChange={nothing} />
      </Row>
    </>
  )
}

function Fields() {
  const [email, setEmail] = useState('')
  const [password, setPassword] = useState('tajne-haslo')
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
      <TextField label="Telefon" prefix="+48" keyboardType="phone-pad" defaultValue="601 234 567" status="success" />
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

function Codes() {
  const [code, setCode] = useState(['4', '2', '', ''])
  return (
    <>
      <CodeField label="Kod SMS" boxes={code} onChange={setCode} />
      <CodeField label="Zły kod" boxes={['1', '2', '3', '4']} onChange={nothing} hasError />
    </>
  )
}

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
  { title: 'Code', render: Codes },
]
