/*
 * Holds a small offline table of towns and their districts, each placed by a single point, and
 * turns it into `towns` when the module loads. The source is strings of rows, grouped by province
 * for Poland and by country abroad, with the districts in a table of their own, keyed by town.
 * `readRows` parses the rows of all three tables, and `readTowns` joins each town with its
 * province, country and districts. A malformed row doesn't throw: it gives wrong numbers or a
 * nameless place.
 */
import { type Position } from './types'

/**
 * Only a point, with no border or radius. Names repeat: Kraków and Lublin both have a Bronowice,
 * and Chełm is a district of Gdańsk as well as a town. So a name identifies a district only
 * together with its town.
 */
export type District = Position & { name: string }

/**
 * A circle around the town's point. Circles overlap: Pruszków is about 16 km from the point of
 * Warszawa, so within its 22 km, yet the tests expect the name Pruszków there. Being inside a
 * circle isn't enough to choose a town.
 */
export type Town = Position & {
  name: string
  /** How far the town reaches; also a measure of its size. */
  radiusKm: number
  /**
   * Empty, not undefined, for a town that has no entry in `DISTRICTS`.
   */
  districts: readonly District[]
  /** Its province; Polish towns only. */
  region: string | null
  /**
   * In Polish for foreign towns too, though their own names keep a local form: Praha is in Czechy.
   */
  country: string
  /**
   * Two capital letters, such as PL. For foreign towns they come from the key in `FOREIGN_TOWNS`.
   */
  isoCountryCode: string
}

// For the offline geocoder and the built-in map. Towns that decide on a listing's city must also be in `domain/places`.
// Each row is "name latitude longitude"; towns also have a radius in km.

const POLISH_TOWNS: Record<string, string> = {
  dolnośląskie: `Wrocław 51.1079 17.0385 12, Wałbrzych 50.771 16.284 7, Legnica 51.207 16.155 7,
    Jelenia Góra 50.904 15.734 7, Lubin 51.398 16.201 5, Głogów 51.663 16.085 5, Świdnica 50.844 16.489 5,
    Bolesławiec 51.263 15.569 4, Zgorzelec 51.15 15.008 4, Kłodzko 50.435 16.654 4, Oleśnica 51.21 17.38 4,
    Jelcz-Laskowice 51.033 17.335 4, Karpacz 50.776 15.755 3, Oława 50.946 17.295 3, Siechnice 51.035 17.147 3,
    Kąty Wrocławskie 51.031 16.768 3, Bielany Wrocławskie 51.036 16.968 2, Kiełczów 51.14 17.178 2,
    Smolec 51.073 16.882 2`,
  'kujawsko-pomorskie': `Bydgoszcz 53.123 18.008 10, Toruń 53.013 18.598 8, Włocławek 52.648 19.067 7,
    Grudziądz 53.484 18.754 6, Inowrocław 52.798 18.264 5, Brodnica 53.26 19.396 4, Ciechocinek 52.879 18.795 3`,
  lubelskie: `Lublin 51.2465 22.5684 10, Zamość 50.7231 23.2519 5.5, Chełm 51.143 23.472 6,
    Biała Podlaska 52.032 23.116 6, Puławy 51.417 21.969 5, Łuków 51.93 22.379 4, Biłgoraj 50.541 22.722 4,
    Tomaszów Lubelski 50.448 23.416 4, Hrubieszów 50.805 23.892 4, Włodawa 51.55 23.549 3,
    Kazimierz Dolny 51.322 21.946 3, Świdnik 51.22 22.696 3, Łęczna 51.301 22.881 3, Lubartów 51.46 22.61 3,
    Sitaniec 50.753 23.215 2, Łabunie 50.64 23.37 2`,
  lubuskie: `Zielona Góra 51.935 15.506 8, Gorzów Wielkopolski 52.731 15.24 7, Nowa Sól 51.803 15.717 4,
    Żary 51.642 15.137 4, Świebodzin 52.247 15.533 4, Słubice 52.351 14.56 3`,
  łódzkie: `Łódź 51.7592 19.456 12, Piotrków Trybunalski 51.405 19.703 6, Bełchatów 51.369 19.356 5,
    Tomaszów Mazowiecki 51.531 20.008 5, Sieradz 51.595 18.73 5, Kutno 52.231 19.364 5, Skierniewice 51.955 20.158 5,
    Radomsko 51.067 19.445 5, Pabianice 51.664 19.355 4, Zgierz 51.855 19.406 4, Łowicz 52.107 19.945 4,
    Wieluń 51.221 18.57 4, Konstantynów Łódzki 51.748 19.326 3, Aleksandrów Łódzki 51.82 19.304 3,
    Ozorków 51.963 19.291 3`,
  małopolskie: `Kraków 50.0614 19.9366 14, Wieliczka 49.987 20.065 7, Skawina 49.976 19.828 6,
    Zielonki 50.115 19.932 5, Mogilany 49.938 19.889 5, Tarnów 50.012 20.986 7, Nowy Sącz 49.622 20.697 7,
    Oświęcim 50.034 19.21 5, Chrzanów 50.135 19.403 4, Olkusz 50.281 19.565 4, Bochnia 49.969 20.43 4,
    Myślenice 49.834 19.938 4, Gorlice 49.655 21.16 4, Nowy Targ 49.477 20.033 4, Zakopane 49.299 19.949 5,
    Niepołomice 50.035 20.217 3, Zabierzów 50.114 19.798 2`,
  mazowieckie: `Warszawa 52.2297 21.0122 22, Pruszków 52.161 20.812 7, Piaseczno 52.081 21.024 7,
    Legionowo 52.401 20.926 6, Otwock 52.105 21.261 7, Marki 52.321 21.106 5, Ząbki 52.292 21.111 4,
    Piastów 52.184 20.839 4, Raszyn 52.156 20.882 5, Konstancin-Jeziorna 52.091 21.117 6, Józefów 52.137 21.236 5,
    Sulejówek 52.244 21.269 4, Wołomin 52.348 21.242 6, Łomianki 52.335 20.896 4, Milanówek 52.118 20.671 4,
    Brwinów 52.142 20.699 4, Nadarzyn 52.095 20.817 5, Kobyłka 52.34 21.196 3, Zielonka 52.304 21.16 3,
    Ożarów Mazowiecki 52.21 20.797 3, Grodzisk Mazowiecki 52.105 20.632 3, Radzymin 52.416 21.184 3,
    Karczew 52.077 21.25 2, Radom 51.403 21.147 9, Płock 52.546 19.706 8, Siedlce 52.168 22.29 6,
    Ostrołęka 53.084 21.574 5, Ciechanów 52.881 20.62 5, Mława 53.113 20.384 4, Wyszków 52.593 21.459 4,
    Mińsk Mazowiecki 52.179 21.572 4, Żyrardów 52.049 20.446 4, Sochaczew 52.229 20.238 4, Grójec 51.866 20.868 4,
    Nowy Dwór Mazowiecki 52.43 20.716 4`,
  opolskie: `Opole 50.675 17.921 8, Kędzierzyn-Koźle 50.35 18.21 6, Nysa 50.474 17.333 5, Brzeg 50.861 17.467 4,
    Kluczbork 50.973 18.218 4`,
  podkarpackie: `Rzeszów 50.041 21.999 9, Przemyśl 49.784 22.767 6, Stalowa Wola 50.583 22.054 5,
    Mielec 50.287 21.424 5, Tarnobrzeg 50.573 21.679 5, Krosno 49.688 21.771 5, Dębica 50.051 21.411 4,
    Jarosław 50.016 22.678 4, Sanok 49.556 22.206 4, Ustrzyki Dolne 49.43 22.594 3`,
  podlaskie: `Białystok 53.1325 23.1688 8, Suwałki 54.099 22.934 6, Łomża 53.178 22.059 5, Augustów 53.843 22.98 4,
    Bielsk Podlaski 52.765 23.186 4, Hajnówka 52.743 23.581 4, Łapy 52.991 22.884 3, Wasilków 53.199 23.208 3,
    Choroszcz 53.143 22.989 3`,
  pomorskie: `Gdańsk 54.352 18.6466 10, Gdynia 54.5189 18.5305 8, Sopot 54.4416 18.5601 4, Słupsk 54.464 17.029 6,
    Tczew 54.092 18.778 5, Chojnice 53.695 17.557 5, Starogard Gdański 53.964 18.531 4, Wejherowo 54.605 18.236 4,
    Malbork 54.036 19.027 4, Lębork 54.539 17.747 4, Ustka 54.58 16.861 3, Łeba 54.759 17.555 3, Hel 54.608 18.801 3,
    Rumia 54.571 18.388 3, Reda 54.605 18.347 3, Pruszcz Gdański 54.262 18.636 3, Żukowo 54.342 18.365 3,
    Kartuzy 54.334 18.197 3`,
  śląskie: `Katowice 50.2649 19.0238 10, Rybnik 50.0971 18.5418 6, Częstochowa 50.812 19.12 9,
    Bielsko-Biała 49.822 19.047 8, Gliwice 50.294 18.671 7, Zabrze 50.325 18.786 6, Bytom 50.348 18.916 6,
    Sosnowiec 50.286 19.13 6, Dąbrowa Górnicza 50.328 19.204 6, Tychy 50.123 18.987 6, Jaworzno 50.205 19.275 6,
    Ruda Śląska 50.256 18.856 5, Chorzów 50.297 18.954 4, Jastrzębie-Zdrój 49.955 18.575 5, Racibórz 50.092 18.219 5,
    Mysłowice 50.24 19.14 5, Zawiercie 50.488 19.417 4, Cieszyn 49.751 18.632 4, Żywiec 49.685 19.193 4,
    Żory 50.045 18.7 4, Będzin 50.326 19.127 4, Orzesze 50.156 18.779 4, Tarnowskie Góry 50.445 18.861 3,
    Siemianowice Śląskie 50.312 19.029 3, Świętochłowice 50.294 18.917 3, Piekary Śląskie 50.381 18.935 3,
    Czeladź 50.315 19.078 3, Wodzisław Śląski 50.003 18.467 3, Mikołów 50.171 18.904 3, Knurów 50.22 18.66 3,
    Czerwionka-Leszczyny 50.15 18.678 3, Łaziska Górne 50.15 18.842 3, Rydułtowy 50.059 18.417 3, Pszów 50.04 18.395 3,
    Bieruń 50.09 19.093 3, Radlin 50.049 18.47 3, Radzionków 50.399 18.9 3, Lędziny 50.143 19.131 3`,
  świętokrzyskie: `Kielce 50.87 20.628 9, Ostrowiec Świętokrzyski 50.929 21.385 5, Starachowice 51.037 21.071 5,
    Skarżysko-Kamienna 51.113 20.872 4, Sandomierz 50.683 21.749 4, Busko-Zdrój 50.471 20.718 3`,
  'warmińsko-mazurskie': `Olsztyn 53.778 20.48 9, Elbląg 54.156 19.408 7, Ełk 53.828 22.365 5, Iława 53.596 19.568 4,
    Ostróda 53.697 19.965 4, Giżycko 54.038 21.764 4, Kętrzyn 54.077 21.375 4, Mrągowo 53.864 21.305 4,
    Szczytno 53.563 20.987 4, Pisz 53.63 21.812 4, Mikołajki 53.802 21.571 3`,
  wielkopolskie: `Poznań 52.4064 16.9252 12, Kalisz 51.761 18.091 7, Konin 52.223 18.251 6, Piła 53.151 16.738 6,
    Leszno 51.84 16.575 5, Gniezno 52.535 17.596 5, Ostrów Wielkopolski 51.65 17.817 5, Września 52.325 17.565 4,
    Śrem 52.089 17.015 4, Puszczykowo 52.285 16.85 3, Luboń 52.346 16.885 2.5, Swarzędz 52.413 17.085 2,
    Mosina 52.245 16.847 2, Czerwonak 52.465 16.982 2, Suchy Las 52.473 16.877 2, Komorniki 52.339 16.811 2,
    Plewiska 52.367 16.81 2`,
  zachodniopomorskie: `Szczecin 53.428 14.553 12, Koszalin 54.19 16.182 7, Stargard 53.336 15.05 5,
    Kołobrzeg 54.176 15.576 5, Szczecinek 53.707 16.699 5, Świnoujście 53.91 14.247 4, Wałcz 53.276 16.47 4`,
}

/**
 * The key carries two values, cut at fixed places: two letters of country code, one space, then
 * the Polish name, which may have spaces itself. "GB Wielka Brytania" gives "GB" and "Wielka
 * Brytania". Longitudes west of Greenwich are negative, as for London, Madrid and Lisboa.
 */
const FOREIGN_TOWNS: Record<string, string> = {
  'DE Niemcy': `Berlin 52.52 13.405 20, Dresden 51.05 13.738 10, Leipzig 51.34 12.373 10, Hamburg 53.55 9.993 15,
    München 48.137 11.575 14, Köln 50.938 6.96 12, Frankfurt 50.11 8.682 10, Greifswald 54.09 13.387 4,
    Cottbus 51.757 14.333 6`,
  'CZ Czechy': `Praha 50.076 14.438 14, Brno 49.195 16.607 9, Ostrava 49.835 18.292 9, Liberec 50.767 15.056 6,
    Hradec Králové 50.209 15.833 6, Olomouc 49.594 17.251 6`,
  'SK Słowacja': `Bratislava 48.149 17.108 10, Košice 48.72 21.257 8, Žilina 49.223 18.739 6, Poprad 49.059 20.298 5`,
  'UA Ukraina': 'Kyiv 50.45 30.523 18, Lviv 49.84 24.03 10, Lutsk 50.747 25.325 7',
  'BY Białoruś': 'Minsk 53.9 27.566 14, Brest 52.097 23.734 6, Hrodna 53.678 23.83 6',
  'LT Litwa': 'Vilnius 54.687 25.28 10, Kaunas 54.898 23.904 8, Klaipėda 55.703 21.144 6, Marijampolė 54.559 23.354 4',
  'RU Rosja': 'Kaliningrad 54.71 20.51 8, Chernyakhovsk 54.63 21.82 4',
  'LV Łotwa': 'Rīga 56.949 24.105 10',
  'AT Austria': 'Wien 48.208 16.372 14',
  'HU Węgry': 'Budapest 47.498 19.04 14',
  'DK Dania': 'København 55.676 12.568 12',
  'SE Szwecja': 'Stockholm 59.329 18.069 12, Malmö 55.605 13.003 7',
  'NL Holandia': 'Amsterdam 52.37 4.895 10',
  'BE Belgia': 'Bruxelles 50.85 4.352 10',
  'GB Wielka Brytania': 'London 51.507 -0.128 22',
  'FR Francja': 'Paris 48.857 2.352 18',
  'ES Hiszpania': 'Madrid 40.417 -3.704 16',
  'PT Portugalia': 'Lisboa 38.722 -9.139 12',
  'IT Włochy': 'Roma 41.903 12.496 16',
}

/**
 * The key must equal the name of a town in the tables above, letter for letter. A key that matches
 * none is ignored without an error, and the town stays without districts. Rows have no radius. The
 * tests look up the point of each district and expect its own town, so a new one must not fall to
 * a neighbour.
 */
const DISTRICTS: Record<string, string> = {
  Warszawa: `Bemowo 52.254 20.91, Białołęka 52.33 21.01, Bielany 52.29 20.94, Mokotów 52.193 21.029,
    Ochota 52.211 20.985, Praga-Południe 52.242 21.085, Praga-Północ 52.26 21.035, Rembertów 52.265 21.19,
    Śródmieście 52.231 21.012, Targówek 52.287 21.055, Ursus 52.196 20.886, Ursynów 52.14 21.045, Wawer 52.205 21.175,
    Wesoła 52.247 21.23, Wilanów 52.16 21.095, Włochy 52.19 20.94, Wola 52.236 20.958, Żoliborz 52.27 20.984`,
  Kraków: `Stare Miasto 50.0614 19.9366, Grzegórzki 50.0583 19.9583, Prądnik Czerwony 50.0883 19.9692,
    Prądnik Biały 50.0933 19.93, Krowodrza 50.0733 19.9183, Bronowice 50.0817 19.8833, Zwierzyniec 50.0533 19.8833,
    Dębniki 50.035 19.91, Łagiewniki-Borek Fałęcki 50.0183 19.9317, Swoszowice 49.9883 19.9383,
    Podgórze Duchackie 50.0167 19.9617, Bieżanów-Prokocim 50.0167 20.005, Podgórze 50.035 19.9617,
    Czyżyny 50.0733 20.005, Mistrzejowice 50.0967 20.0133, Bieńczyce 50.0867 20.0267,
    Wzgórza Krzesławickie 50.0983 20.065, Nowa Huta 50.0717 20.0383`,
  Wrocław: `Stare Miasto 51.1079 17.031, Śródmieście 51.119 17.058, Krzyki 51.076 17.012, Fabryczna 51.111 16.963,
    Psie Pole 51.144 17.108`,
  Poznań: `Stare Miasto 52.409 16.93, Nowe Miasto 52.395 16.965, Jeżyce 52.413 16.89, Grunwald 52.392 16.873,
    Wilda 52.388 16.922`,
  Łódź: `Bałuty 51.8003 19.4244, Górna 51.7225 19.4756, Polesie 51.7578 19.4186, Śródmieście 51.768 19.462,
    Widzew 51.76 19.53`,
  Lublin: `Śródmieście 51.2465 22.5684, Czechów Północny 51.279 22.544, Czechów Południowy 51.265 22.548,
    Czuby Północne 51.233 22.513, Czuby Południowe 51.224 22.509, LSM 51.24 22.527, Rury 51.236 22.542,
    Kalinowszczyzna 51.261 22.585, Tatary 51.252 22.605, Bronowice 51.239 22.589, Dziesiąta 51.222 22.579,
    Wrotków 51.213 22.555, Sławinek 51.26 22.523, Sławin 51.267 22.508, Węglin Północny 51.23 22.485,
    Węglin Południowy 51.219 22.483, Ponikwoda 51.276 22.585, Hajdów-Zadębie 51.261 22.63, Za Cukrownią 51.233 22.556,
    Abramowice 51.201 22.586`,
  Gdańsk: `Śródmieście 54.352 18.6466, Wrzeszcz Górny 54.378 18.597, Wrzeszcz Dolny 54.383 18.618, Oliwa 54.409 18.555,
    Przymorze Małe 54.408 18.579, Przymorze Wielkie 54.411 18.596, Zaspa-Młyniec 54.396 18.609,
    Zaspa-Rozstaje 54.393 18.596, Jasień 54.335 18.565, Chełm 54.335 18.62, Ujeścisko-Łostowice 54.323 18.59,
    Piecki-Migowo 54.35 18.58, Osowa 54.425 18.46, Brzeźno 54.408 18.63, Nowy Port 54.401 18.667,
    Orunia-Św. Wojciech-Lipce 54.315 18.645, Stogi 54.368 18.713, Żabianka-Wejhera-Jelitkowo-Tysiąclecia 54.424 18.58`,
  Gdynia: `Śródmieście 54.518 18.537, Orłowo 54.48 18.56, Redłowo 54.495 18.545, Wzgórze Św. Maksymiliana 54.506 18.529,
    Działki Leśne 54.514 18.517, Grabówek 54.526 18.502, Chylonia 54.54 18.469, Oksywie 54.544 18.544,
    Obłuże 54.553 18.523, Karwiny 54.47 18.49, Dąbrowa 54.473 18.465, Wielki Kack 54.463 18.503, Mały Kack 54.483 18.523,
    Pogórze 54.561 18.495, Cisowa 54.549 18.448, Leszczynki 54.533 18.485`,
  Sopot: `Dolny Sopot 54.445 18.568, Górny Sopot 54.442 18.555, Kamienny Potok 54.461 18.551, Brodwino 54.456 18.543,
    Karlikowo 54.436 18.573, Przylesie 54.448 18.54, Sopot Wyścigi 54.43 18.568`,
  Katowice: `Śródmieście 50.258 19.021, Załęże 50.262 18.987, Załęska Hałda-Brynów 50.244 18.99,
    Osiedle Tysiąclecia 50.276 18.971, Koszutka 50.272 19.022, Bogucice 50.268 19.044, Dąb 50.274 18.996,
    Ligota-Panewniki 50.224 18.962, Piotrowice-Ochojec 50.211 18.99, Giszowiec 50.223 19.066,
    Szopienice-Burowiec 50.26 19.09, Murcki 50.195 19.04, Wełnowiec-Józefowiec 50.286 19.016,
    Janów-Nikiszowiec 50.243 19.082`,
  Rybnik: `Śródmieście 50.096 18.542, Boguszowice Osiedle 50.053 18.606, Boguszowice Stare 50.064 18.595,
    Chwałęcice 50.131 18.5, Chwałowice 50.072 18.548, Golejów 50.139 18.53, Gotartowice 50.08 18.616, Kamień 50.133 18.6,
    Kłokocin 50.049 18.63, Ligota-Ligocka Kuźnia 50.086 18.58, Meksyk 50.088 18.561, Niedobczyce 50.07 18.499,
    Niewiadom 50.064 18.465, Ochojec 50.15 18.553, Orzepowice 50.119 18.523, Paruszowiec-Piaski 50.11 18.575,
    Popielów 50.053 18.53, Radziejów 50.048 18.51, Rybnicka Kuźnia 50.112 18.55, Smolna 50.086 18.535,
    Stodoły 50.139 18.475, Wielopole 50.122 18.564, Zamysłów 50.088 18.517, Zebrzydowice 50.097 18.492`,
  Białystok: `Centrum 53.1325 23.16, Białostoczek 53.148 23.156, Bojary 53.133 23.174, Dziesięciny I 53.148 23.122,
    Dziesięciny II 53.152 23.113, Antoniuk 53.142 23.133, Piaski 53.123 23.164, Przydworcowe 53.126 23.145,
    Sienkiewicza 53.14 23.168, Młodych 53.139 23.117, Starosielce 53.133 23.092, Nowe Miasto 53.113 23.13,
    Wysoki Stoczek 53.146 23.142, Zielone Wzgórza 53.122 23.113, Słoneczny Stok 53.12 23.1, Leśna Dolina 53.113 23.091,
    Bacieczki 53.154 23.099, Jaroszówka 53.164 23.183, Dojlidy 53.115 23.2, Skorupy 53.125 23.201, Zawady 53.16 23.14`,
  Zamość: `Stare Miasto 50.717 23.253, Nowe Miasto 50.721 23.272, Planty 50.711 23.245, Janowice 50.713 23.233,
    Karolówka 50.73 23.23, Promyk 50.728 23.262, Powiatowa 50.705 23.253, Rataja 50.735 23.258, Zamczysko 50.724 23.242,
    Słoneczny Stok 50.709 23.262`,
}

/**
 * Parses the rows of towns and districts alike. "Sopot 54.4416 18.5601 4" becomes the name Sopot,
 * latitude 54.4416, longitude 18.5601 and radius 4. District rows end after the longitude, so
 * their radius is 0, which here means that none is given.
 */
function readRows(rows: string) {
  // The whitespace after a comma may be a line break with indentation, so rows can wrap without
  // spaces getting into the names. The comma needs that whitespace: without it two rows stay
  // joined, and the last number of the first becomes NaN. A comma and whitespace after the last
  // row would add a nameless place at 0, 0.
  return rows.split(/,\s+/).map(row => {
    // The name is everything before the first digit, so it may hold spaces, dots and hyphens but
    // no digits: "Dziesięciny II" works, while "Osiedle 7 50.1 19.2" would get latitude 7. The
    // minus of a longitude stays with the numbers, as in "London 51.507 -0.128 22". If a comma is
    // missing at a line break, the pattern doesn't match, and both rows are lost to one nameless
    // place at 0, 0.
    const [, name = '', numbers = ''] = /^(\D+) (.+)$/.exec(row) ?? []
    // The order is fixed: latitude, longitude, radius. Single spaces must separate them, because a
    // double space adds a zero and shifts the numbers after it. The defaults replace only missing
    // numbers; text that isn't a number stays NaN.
    const [latitude = 0, longitude = 0, radiusKm = 0] = numbers.split(' ').map(Number)
    return { name, latitude, longitude, radiusKm }
  })
}

/**
 * All rows of one call share the same `place`, so a string of rows must not mix provinces or
 * countries.
 */
const readTowns = (rows: string, place: Pick<Town, 'region' | 'country' | 'isoCountryCode'>): Town[] =>
  readRows(rows).map(town => {
    // The lookup uses the name alone, not the province or country. A second town with the same
    // name, even abroad, would get the same districts.
    const districts = DISTRICTS[town.name]
    return { ...town, ...place, districts: districts ? readRows(districts) : [] }
  })

/**
 * Built once, when the module is first imported, and shared by all importers. `readonly` covers
 * the lists but not the fields of a town, so don't change the objects in place. Polish towns come
 * first, by province in the order of the table, then foreign ones. A search by name with `find`
 * returns the first match, so order would matter if a name were repeated.
 */
export const towns: readonly Town[] = [
  ...Object.entries(POLISH_TOWNS).flatMap(([region, rows]) =>
    readTowns(rows, { region: `województwo ${region}`, country: 'Polska', isoCountryCode: 'PL' }),
  ),
  ...Object.entries(FOREIGN_TOWNS).flatMap(([country, rows]) =>
    readTowns(rows, { region: null, country: country.slice(3), isoCountryCode: country.slice(0, 2) }),
  ),
]
