/** A court department that keeps land registers. The numbers of all its registers begin with the prefix. */
export type LandRegistryCourt = { prefix: string; courtName: string }

/**
 * Each prefix must be four upper-case characters, because lookups cut the typed text to that
 * length, upper-case it and compare for equality. Keep prefixes unique, since a lookup returns the
 * first match; court names may repeat, as for GD1G, GD1Y and GD1W. The order is also the order of
 * suggestions, which stop at 12 by default: "WA" matches 13 rows here, so WA6G shows up only after
 * a third character is typed.
 */
const courts: readonly (readonly [prefix: string, courtName: string])[] = [
  ['WA1M', 'Warszawa-Mokotów (historyczny wydział KW)'],
  ['WA2M', 'Warszawa-Śródmieście / Mokotów (historyczny wydział KW)'],
  ['WA3M', 'Warszawa-Wola (historyczny wydział KW)'],
  ['WA4M', 'Warszawa-Praga / Mokotów (historyczny wydział KW)'],
  ['WA4N', 'SR dla Warszawy-Mokotowa w Warszawie — Wydział Ksiąg Wieczystych'],
  ['WA5M', 'Warszawa (historyczny wydział KW)'],
  ['WA6M', 'SR dla Warszawy-Mokotowa - VI Wydział Ksiąg Wieczystych'],
  ['WA1G', 'SR dla Warszawy-Żoliborza (historyczny wydział KW)'],
  ['WA2G', 'SR dla Warszawy-Żoliborza (historyczny wydział KW)'],
  ['WA3G', 'SR dla Warszawy-Żoliborza (historyczny wydział KW)'],
  ['WA4G', 'SR dla Warszawy-Żoliborza (historyczny wydział KW)'],
  ['WA5G', 'SR dla Warszawy-Żoliborza (historyczny wydział KW)'],
  ['WA6G', 'SR dla Warszawy-Żoliborza (historyczny wydział KW)'],
  ['KR1P', 'SR dla Krakowa-Podgórza w Krakowie'],
  ['KR1K', 'SR dla Krakowa-Krowodrzy w Krakowie'],
  ['KR1C', 'SR dla Krakowa-Śródmieścia w Krakowie'],
  ['PO1P', 'SR Poznań-Stare Miasto w Poznaniu'],
  ['PO2P', 'SR Poznań-Nowe Miasto i Wilda w Poznaniu'],
  ['GD1G', 'SR Gdańsk-Północ w Gdańsku'],
  ['GD1Y', 'SR Gdańsk-Północ w Gdańsku'],
  ['GD1W', 'SR Gdańsk-Północ w Gdańsku'],
  ['WR1K', 'SR dla Wrocławia-Krzyków we Wrocławiu'],
  ['WR1W', 'SR dla Wrocławia-Fabrycznej we Wrocławiu'],
  ['WR1S', 'SR dla Wrocławia-Śródmieścia we Wrocławiu'],
  ['LU1I', 'SR Lublin-Zachód w Lublinie'],
  ['LU1M', 'SR Lublin-Zachód w Lublinie'],
  ['SZ1S', 'SR Szczecin-Prawobrzeże i Zachód w Szczecinie'],
  ['RZ1Z', 'SR w Rzeszowie'],
  ['BI1B', 'SR w Białymstoku'],
  ['KI1L', 'SR w Kielcach'],
  ['LD1M', 'SR dla Łodzi-Śródmieścia w Łodzi'],
  ['LD1P', 'SR dla Łodzi-Widzewa w Łodzi'],
]

/**
 * Built once when the module loads, in the order of the rows. Suggestions and lookups hand out
 * these same objects instead of copies, so a change to one would show everywhere.
 */
export const LAND_REGISTRY_COURTS: readonly LandRegistryCourt[] = courts.map(([prefix, courtName]) => ({
  prefix,
  courtName,
}))
