import { type SeededRandom } from './seededRandom'

interface Facts {
  transactionType: string
  propertyType: string
  condition: string
  area: number
  plotArea: number | null
  rooms: number | null
  floor: number | null
  hasBalcony: boolean
  hasGarden: boolean
  hasParking: boolean
  hasElevator: boolean
}

const STEMS = ['Słoneczn', 'Przytuln', 'Nowoczesn', 'Przestronn', 'Jasn', 'Ładn', 'Wygodn', 'Kameraln']

const PLOTS = ['Działka budowlana pod lasem', 'Działka z mediami przy drodze', 'Widokowa działka na skraju wsi']
const MORE_PLOTS = ['Działka pod dom w spokojnej okolicy', 'Równa działka budowlana z warunkami zabudowy']
const PREMISES = ['Lokal usługowy przy ruchliwej ulicy', 'Biuro z salą spotkań', 'Lokal z witryną na parterze']
const MORE_PREMISES = ['Gabinet w budynku z windą', 'Pracownia z wysokimi oknami']

const SURROUNDINGS = [
  'W pobliżu jest przystanek, sklep i szkoła.',
  'Okolica jest spokojna i zielona, a do centrum dojeżdża się w kwadrans.',
  'Kilka minut pieszo do parku, tuż obok piekarnia i apteka.',
  'Sąsiedzi są życzliwi, a ulica mało uczęszczana.',
  'Blisko ścieżki rowerowej i placu zabaw.',
]
const ENDINGS = [
  'Zapraszam na prezentację.',
  'Termin oglądania do ustalenia, także w weekend.',
  'Chętnie odpowiem na pytania w wiadomości.',
  'Cena do rozmowy przy szybkiej decyzji.',
]

const roomsText = (rooms: number) => `${rooms} ${rooms === 1 ? 'pokój' : rooms < 5 ? 'pokoje' : 'pokoi'}`
const number = (value: number) => String(value).replace('.', ',')

export function titleOf(dice: SeededRandom, facts: Facts): string {
  const stem = dice.pick(STEMS)
  switch (facts.propertyType) {
    case 'PLOT':
      return dice.pick([...PLOTS, ...MORE_PLOTS])
    case 'PREMISES':
      return dice.pick([...PREMISES, ...MORE_PREMISES])
    case 'HOUSE':
      return `${stem}y dom ${facts.hasGarden ? 'z ogrodem' : 'z tarasem'}`
    default: {
      const extra = facts.hasBalcony ? ' z balkonem' : facts.hasParking ? ' z miejscem w garażu' : ''
      return facts.rooms === 1
        ? `${stem}a kawalerka${extra}`
        : `${stem}e mieszkanie${extra}, ${roomsText(facts.rooms ?? 2)}`
    }
  }
}

export function descriptionOf(dice: SeededRandom, facts: Facts): string {
  const kind = { FLAT: 'mieszkanie', HOUSE: 'dom', PLOT: 'działka', PREMISES: 'lokal' }[facts.propertyType]
  const offer = facts.transactionType === 'RENT' ? 'Do wynajęcia' : 'Na sprzedaż'
  const rooms = facts.rooms ? `, ${roomsText(facts.rooms)}` : ''
  const floor = facts.floor === null ? '' : facts.floor === 0 ? ', parter' : `, ${facts.floor}. piętro`
  const condition = {
    READY: 'Można się wprowadzić od razu.',
    DEVELOPER: 'Stan deweloperski: wnętrze urządzisz po swojemu.',
    TO_RENOVATION: 'Do remontu, co uwzględnia cena.',
  }[facts.condition]
  const extras = [
    facts.hasGarden && facts.plotArea && `Dom z ogrodem stoi na działce ${number(facts.plotArea)} m².`,
    facts.hasElevator && 'W budynku jest winda.',
    facts.hasParking && 'Do oferty należy miejsce postojowe.',
  ]
  const isPlot = facts.propertyType === 'PLOT'
  return [
    `${offer} ${kind} o powierzchni ${number(facts.area)} m²${rooms}${floor}.`,
    ...(isPlot ? ['Prąd i woda są w drodze dojazdowej.'] : [condition, ...extras]),
    `\n\n${dice.pick(SURROUNDINGS)}`,
    dice.pick(ENDINGS),
  ]
    .filter(Boolean)
    .join(' ')
    .replace(' \n', '\n')
}
