/*
 * Keeps known coordinates for the districts of each city as compact text and turns them into map
 * points on request. closestDistrict measures the distance from a pin to each point of each
 * possible district and takes the district of the nearest one, so more points along a winding
 * border make the match finer there. City and district keys must be spelt exactly as in
 * STRICT_CITY_DISTRICTS, Polish letters included, or the lookup finds nothing. Where districts
 * share a point, their distances are equal and the one listed first in STRICT_CITY_DISTRICTS wins.
 */
import { type MapPoint } from '@/platform/map'

// Points inside the districts, each "latitude longitude"; several for winding borders. A district without points is
// only found by the geocoder's name for it.

// prettier-ignore
const POINTS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  Warszawa: {
    Bemowo: '52.252 20.91, 52.24 20.895, 52.262 20.905',
    Białołęka:
      '52.345 20.975, 52.355 20.985, 52.35 21.02, 52.358 21.045, 52.365 21.03, 52.32 20.985, 52.31 20.98, 52.305 21.005',
    Bielany: '52.29 20.945, 52.3 20.91, 52.28 20.955',
    Mokotów: '52.198 21.019, 52.185 21.025, 52.19 21.045, 52.195 21.005',
    Ochota: '52.211 20.985, 52.22 20.99',
    'Praga-Południe': '52.247 21.075, 52.245 21.095, 52.238 21.07, 52.228 21.105, 52.254 21.082',
    'Praga-Północ': '52.26 21.04, 52.266 21.055, 52.254 21.035',
    Rembertów: '52.265 21.19',
    Śródmieście: '52.231 21.012, 52.24 21.008',
    Targówek: '52.3 21.043, 52.292 21.05, 52.295 21.07, 52.282 21.075',
    Ursus: '52.196 20.886',
    Ursynów: '52.148 21.045, 52.138 21.03, 52.16 21.05',
    Wawer: '52.22 21.14, 52.195 21.185, 52.205 21.17, 52.23 21.155',
    Wesoła: '52.247 21.23, 52.255 21.22',
    Wilanów: '52.166 21.09, 52.155 21.095',
    Włochy: '52.196 20.945, 52.186 20.925, 52.1785 20.985',
    Wola: '52.238 20.958, 52.226 20.97, 52.248 20.95',
    Żoliborz: '52.273 20.984, 52.268 20.99',
  },
  Kraków: {
    'Stare Miasto': '50.0614 19.9366', Grzegórzki: '50.0583 19.9583', 'Prądnik Czerwony': '50.0883 19.9692',
    'Prądnik Biały': '50.0933 19.93', Krowodrza: '50.0733 19.9183', Bronowice: '50.0817 19.8833',
    Zwierzyniec: '50.0533 19.8833', Dębniki: '50.035 19.91', 'Łagiewniki-Borek Fałęcki': '50.0183 19.9317',
    Swoszowice: '49.9883 19.9383', 'Podgórze Duchackie': '50.0167 19.9617', 'Bieżanów-Prokocim': '50.0167 20.005',
    Podgórze: '50.035 19.9617', Czyżyny: '50.0733 20.005', Mistrzejowice: '50.0967 20.0133',
    Bieńczyce: '50.0867 20.0267', 'Wzgórza Krzesławickie': '50.0983 20.065', 'Nowa Huta': '50.0717 20.0383',
  },
  Wrocław: {
    'Stare Miasto': '51.1079 17.0385', Śródmieście: '51.119 17.054', Krzyki: '51.076 17.012',
    Fabryczna: '51.111 16.963', 'Psie Pole': '51.144 17.108',
  },
  Poznań: {
    'Stare Miasto': '52.406 16.925', 'Nowe Miasto': '52.395 16.965', Jeżyce: '52.413 16.89', Grunwald: '52.392 16.873',
    Wilda: '52.388 16.922',
  },
  Łódź: {
    Bałuty: '51.8003 19.4244', Górna: '51.7225 19.4756', Polesie: '51.7578 19.4186', Śródmieście: '51.7592 19.456',
    Widzew: '51.76 19.53',
  },
  Lublin: {
    Śródmieście: '51.2465 22.5684', 'Czechów Północny': '51.271 22.553', 'Czechów Południowy': '51.271 22.553',
    LSM: '51.236 22.535', Kalinowszczyzna: '51.261 22.585', Tatary: '51.252 22.6',
  },
  Gdańsk: {
    Śródmieście: '54.352 18.646', 'Wrzeszcz Górny': '54.38 18.605', 'Wrzeszcz Dolny': '54.38 18.605',
    Oliwa: '54.409 18.563', 'Przymorze Małe': '54.41 18.595', 'Przymorze Wielkie': '54.41 18.595',
    'Zaspa-Młyniec': '54.395 18.605', 'Zaspa-Rozstaje': '54.395 18.605', Jasień: '54.335 18.565',
    Chełm: '54.335 18.62', 'Ujeścisko-Łostowice': '54.335 18.565', 'Piecki-Migowo': '54.41 18.595',
    Osowa: '54.425 18.46', Brzeźno: '54.352 18.646', 'Nowy Port': '54.352 18.646',
    'Orunia-Św. Wojciech-Lipce': '54.335 18.62', Stogi: '54.335 18.62',
    'Żabianka-Wejhera-Jelitkowo-Tysiąclecia': '54.395 18.605',
  },
  Gdynia: {
    Śródmieście: '54.518 18.53', Orłowo: '54.48 18.56', Redłowo: '54.495 18.54',
    'Wzgórze Św. Maksymiliana': '54.518 18.53', 'Działki Leśne': '54.535 18.47', Grabówek: '54.535 18.47',
    Chylonia: '54.535 18.47', Oksywie: '54.535 18.47', Obłuże: '54.535 18.47', Karwiny: '54.495 18.54',
    Dąbrowa: '54.495 18.54', 'Wielki Kack': '54.535 18.47', Pogórze: '54.535 18.47', Cisowa: '54.535 18.47',
    Leszczynki: '54.535 18.47',
  },
  Sopot: {
    'Dolny Sopot': '54.445 18.565', 'Górny Sopot': '54.44 18.55', 'Kamienny Potok': '54.44 18.55',
    Brodwino: '54.44 18.55', Karlikowo: '54.445 18.565', Przylesie: '54.44 18.55', 'Sopot Wyścigi': '54.445 18.565',
  },
  Zamość: {
    'Stare Miasto': '50.7231 23.2519', 'Nowe Miasto': '50.72 23.27', Planty: '50.715 23.25', Karolówka: '50.73 23.23',
  },
}

/**
 * An unknown city or district gives an empty list, not an error. closestDistrict then skips that
 * district, and if no district of the city has points, it returns the first one in its list.
 * Points are split at a comma followed by a space, so a new entry needs both. The text is parsed
 * at each call, and the caller gets a fresh array.
 */
export const pointsOfDistrict = (city: string, district: string): MapPoint[] =>
  (POINTS[city]?.[district]?.split(', ') ?? []).map(point => {
    // Latitude comes first: '52.196 20.886' becomes latitude 52.196 and longitude 20.886. Swapped
    // numbers would still parse, but put the point far away from Poland. The zeros only fill in
    // for a missing number; text that isn't a number becomes NaN.
    const [latitude = 0, longitude = 0] = point.split(' ').map(Number)
    return { latitude, longitude }
  })
