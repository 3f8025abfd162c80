/*
 * Holds the settings for the maps of continents and trade regions: which countries are drawn, how
 * many of their pieces, how finely, and where labels and cities stand. makeRegionalMaps walks
 * through maps and turns each entry into layers, with pieceCounts as the fallback for entries that
 * set no smallest piece and knownIslands as places whose pieces stay in any case. Two kinds of
 * coordinates meet here: boxes, frames and cities are in the units of their own map, with y
 * growing downwards, while knownIslands are longitude and latitude and get projected for each map.
 * Numbers from one map therefore mean nothing on another.
 */
import type { Point } from './rings';

/** x, y, width, height */
export type Box = [number, number, number, number];

/**
 * The largest piece of a country and any piece that holds a known island are drawn regardless of
 * the other rules. For the rest, the country's number in pieces comes first, then smallestPiece if
 * the map has one, then pieceCounts, then one; frame can still leave out a piece chosen that way.
 * Each country listed needs land in the world data and a name in the table of countries, since a
 * missing name stops the build. Ids in neighbours add only cities, no outline and no name. Without
 * points the map is simplified with a fixed weight.
 */
export interface Basemap {
  /** The layer with the whole map as one area and that area's id. */
  top: { layer: 'continent' | 'region'; id: string };
  /** Drawn in this order. */
  countries: string[];
  /** Countries whose cities are on the map though they aren't drawn. */
  neighbours?: string[];
  /** Pieces above this size are drawn; without it as many as `pieceCounts` says. */
  smallestPiece?: number;
  /** As many pieces of these countries as it says, whatever their size. */
  pieces?: Record<string, number>;
  /** As fine as gives this number of points, in the countries or in the whole. */
  points?: { count: number; of: 'countries' | 'top' };
  /** Smaller pieces that reach out of this are left out. */
  frame?: Box;
  /** Places that others rely on; the build finds the rest. */
  labels: Record<string, Box>;
  /**
   * Keyed by the city's id, whose first three letters are its country: a map has the cities of its
   * countries and neighbours, so VAT_VATICAN_CITY is on the map of Europe only because VAT is a
   * neighbour there. A point given here is taken as it stands, and only cities without one are
   * located by the build. An entry whose id is not among the map's cities is never read.
   * Coordinates may be negative, as y is for GRL_NUUK on the map of Europe.
   */
  cities: Record<string, Point>;
}

/** How many pieces of a country are drawn, the largest first; of all others one. */
export const pieceCounts: Record<string, number> = {
  ARG: 2,
  ATG: 2,
  BHS: 12,
  BMU: 3,
  CAN: 9,
  CHL: 2,
  COM: 3,
  CPV: 8,
  CUB: 2,
  CYM: 3,
  DNK: 3,
  EST: 3,
  FLK: 3,
  FRO: 10,
  GBR: 3,
  GLP: 4,
  GNQ: 2,
  GRC: 3,
  GRD: 2,
  HTI: 2,
  ITA: 3,
  KNA: 2,
  MLT: 2,
  MYT: 2,
  NZL: 2,
  SPM: 2,
  STP: 2,
  SYC: 7,
  TCA: 8,
  TTO: 2,
  USA: 2,
  VCT: 4,
  VGB: 7,
  VIR: 3,
};

/** Islands that one misses at once, drawn wherever their country is. */
export const knownIslands: Point[] = [
  // Tasmania, Corsica, the Balearics, Hainan
  [146.6, -42],
  [9.1, 42.1],
  [2.9, 39.6],
  [4.1, 39.95],
  [1.4, 39],
  [109.8, 19.2],
  // Vancouver Island, Cape Breton and Prince Edward Island, Long Island
  [-125.5, 49.7],
  [-60.8, 46.3],
  [-63.4, 46.4],
  [-73, 40.85],
  // Bali, Lombok, Sumbawa, Flores, Timor, Seram, Ambon
  [115.1, -8.4],
  [116.4, -8.6],
  [117.4, -8.7],
  [121.2, -8.7],
  [124.5, -9.6],
  [129.4, -3.1],
  [128.1, -3.6],
];

/**
 * Each key is passed to project as the name of the map, and asia, apac and emea are also compared
 * by name when pieces or cities are picked, so a renamed key changes what is drawn. The box under
 * the id of top is for the whole map, the others are for countries. A box of zero size, such as
 * MDV on asia, still counts as given and keeps the build from searching for one. With points of
 * countries, a border between two drawn countries counts twice towards the number; with points of
 * top it does not count at all.
 */
export const maps: Record<string, Basemap> = {
  africa: {
    top: { layer: 'continent', id: 'AF' },
    countries: list(
      'DZA CPV BDI SLE ESH GIN REU MDG STP MAR COD SHN SYC COM SOM AGO GNQ ZMB ETH TGO MUS LSO MYT BFA NER NAM TZA ' +
        'MWI NGA LBY GHA CAF TUN KEN LBR GNB CIV RWA SWZ ERI DJI BEN GMB BWA GAB TCD COG MOZ EGY ZWE MRT SEN SDN ZAF ' +
        'UGA CMR MLI',
    ),
    points: { count: 5663, of: 'countries' },
    labels: {
      AF: [2284, 549, 2708, 1633],
      LBY: [3738, 549, 760, 500],
      COD: [4111, 2334, 659, 712],
      SDN: [4455, 1283, 651, 752],
      DZA: [2842, 138, 550, 971],
      SYC: [5896, 3209, 2, 0],
      SHN: [2536, 3641, 2, 3],
      MYT: [5815, 3432, 4, 8],
      STP: [3329, 2579, 6, 8],
      COM: [5767, 3392, 9, 3],
    },
    cities: {
      TUN_TUNIS: [3562, 43],
      ZAF_CAPE_TOWN: [4094, 4928],
      SEN_DAKAR: [1780, 1641],
      MDG_ANTANANARIVO: [5972, 3842],
      ETH_ADDIS_ABABA: [5406, 2015],
      SDN_KHARTOUM: [5004, 1581],
      SDN_KHARTOUM_UMM_DURMAN: [5004, 1581],
    },
  },
  asia: {
    top: { layer: 'continent', id: 'AS' },
    countries: list(
      'KAZ RUS IRQ GOL ARM KGZ BTN WES JOR IDN HKG MDV QAT MYS SYR KHM BGD IRN JPN ARE YEM AFG BHR BRN LBN MAC TWN ' +
        'SGP CHN PHL NPL IND VNM OMN KWT TLS PRK LKA MMR GAZ PNG UNN ISR LAO UZB MNG THA PAK KOR SAU TKM TJK GEO AZE',
    ),
    neighbours: list('FJI NCL ROC SLB'),
    smallestPiece: 300,
    pieces: { KAZ: 1, RUS: 2, KGZ: 1, IDN: 5, HKG: 3, MDV: 5, MYS: 2, PNG: 2 },
    points: { count: 6226, of: 'top' },
    labels: {
      AS: [1918, 1073, 2753, 2034],
      CHN: [3263, 2432, 1407, 759],
      RUS: [1911, 1073, 2578, 564],
      MNG: [3593, 1997, 751, 285],
      IND: [2745, 3280, 443, 647],
      KAZ: [2622, 1778, 516, 515],
      MDV: [2621, 4637, 0, 0],
      GAZ: [1187, 2457, 1, 1],
      MAC: [4782, 3431, 1, 1],
      HKG: [4806, 3406, 2, 1],
      GOL: [1285, 2408, 2, 3],
      UNN: [1292, 2407, 2, 3],
      BHR: [1722, 3065, 5, 11],
    },
    cities: {
      IND_BANGALORE: [2926, 4101],
      RUS_SAINT_PETERSBURG: [1962, 983],
      YEM_ADEN: [1169, 3628],
      IDN_JAKARTA: [4758, 4940],
      FJI_SUVA: [9032, 2663],
      NCL_NOUMEA: [8624, 3447],
      SLB_HONIARA: [7918, 3408],
      CHN_SHENZHEN: [4803, 3402],
      HKG_HONG_KONG: [4810, 3416],
    },
  },
  australia: {
    top: { layer: 'continent', id: 'AU' },
    countries: list('AUS NZL'),
    points: { count: 487, of: 'countries' },
    labels: {
      AU: [1205, 859, 2805, 1798],
      AUS: [1205, 859, 2805, 1798],
      NZL: [5628, 4017, 286, 288],
    },
    cities: { AUS_CANBERRA: [4380, 3205], NZL_WELLINGTON: [6384, 3576] },
  },
  europe: {
    top: { layer: 'continent', id: 'EU' },
    countries: list(
      'ALB LTU PRT DNK LIE SVN CYP SWE ESP MDA MKD BGR MCO ISL MLT LVA GRC TUR DEU MNE GIB LUX SMR SVK BIH ITA POL ' +
        'NOR FRO AND CZE AUT FRA CHE IRL HRV BLR BEL EST NLD UKR ROU HUN SCG GBR FIN',
    ),
    neighbours: list('ARM AZE GGY GRL IMN SRB VAT'),
    points: { count: 3730, of: 'top' },
    labels: {
      EU: [2776, 2625, 2241, 1003],
      MCO: [2936, 3894, 0, 1],
      MLT: [3667, 4986, 2, 1],
      GIB: [1439, 4729, 1, 3],
      LIE: [3160, 3417, 4, 12],
      SMR: [3434, 3877, 5, 7],
      FRO: [2183, 1131, 8, 20],
      AND: [2325, 3999, 15, 11],
      LUX: [2864, 3008, 24, 66],
      UKR: [4432, 2679, 1241, 417],
      TUR: [5539, 3845, 653, 566],
      FRA: [2199, 3050, 620, 845],
    },
    cities: {
      FRA_PARIS: [2530, 3131],
      ISL_REYKJAVIK: [1422, 565],
      AZE_BAKU: [7208, 3385],
      GRL_NUUK: [18, -532],
      ITA_ROME: [3441, 4165],
      VAT_VATICAN_CITY: [3437, 4165],
    },
  },
  northAmerica: {
    top: { layer: 'continent', id: 'NA' },
    countries: list(
      'CYM KNA CUB SLV SPM ATG DOM TCA PRI MTQ AIA GLP HTI USA JAM ABW VIR PAN GTM BRB LCA DMA CAN GRD BHS NIC BMU ' +
        'VCT BLZ CRI MSR VGB HND MEX',
    ),
    points: { count: 5354, of: 'top' },
    labels: {
      NA: [2848, 894, 1164, 2400],
      CAN: [2848, 894, 1164, 1086],
      USA: [2924, 2141, 1100, 1087],
      MEX: [3456, 3812, 398, 500],
      BHS: [5059, 3789, 20, 28],
      GRD: [6339, 4335, 0, 1],
      AIA: [6108, 3982, 0, 1],
      CYM: [4930, 4208, 2, 0],
    },
    cities: {
      USA_NEW_YORK: [5045, 2624],
      CAN_OTTAWA: [4891, 2304],
      MEX_MEXICO_CITY: [3767, 4271],
      USA_SEATTLE: [2830, 2083],
      PAN_PANAMA_CITY: [5163, 4871],
    },
  },
  southAmerica: {
    top: { layer: 'continent', id: 'SA' },
    countries: list('PER VEN GUF GUY PRY SUR BRA CHL TTO FLK BOL ECU ARG COL URY'),
    neighbours: ['ANT'],
    points: { count: 3091, of: 'top' },
    labels: {
      SA: [3207, 658, 1340, 2627],
      BRA: [4120, 950, 1241, 1420],
      CHL: [3207, 2469, 124, 480],
      TTO: [3639, 63, 25, 31],
      FLK: [4229, 4668, 24, 28],
    },
    cities: {
      ARG_BUENOS_AIRES: [4161, 3414],
      ECU_GUAYAQUIL: [2350, 1144],
      BRA_RECIFE: [5737, 1286],
      FLK_STANLEY: [4312, 4682],
      ANT_WILLEMSTAD: [3075, 9],
    },
  },
  apac: {
    top: { layer: 'region', id: 'APAC' },
    countries: list(
      'AUS BGD BRN BTN CHN FJI FSM GUM HKG IDN IND JPN KHM KOR LAO LKA MAC MDV MHL MMR MNG MNP MYS NCL NFK NPL NRU ' +
        'NZL PHL PLW PNG PRK SGP SLB THA TLS TUV TWN VNM VUT',
    ),
    neighbours: ['ROC'],
    smallestPiece: 300,
    pieces: {
      MHL: 14,
      VUT: 12,
      SLB: 9,
      SGP: 8,
      PHL: 8,
      AUS: 1,
      CHN: 1,
      IND: 1,
      KOR: 1,
      MMR: 1,
      THA: 1,
      VNM: 1,
    },
    frame: [1605, 0, 4790, 5000],
    labels: { APAC: [2433, 303, 1291, 1365] },
    cities: {},
  },
  emea: {
    top: { layer: 'region', id: 'EMEA' },
    countries: list(
      'AFG AGO ALB AND ARE ARM AUT AZE BDI BEL BEN BFA BGR BHR BIH BLR BWA CAF CHE CIV CMR COD COG COM CPV CYP CZE ' +
        'DEU DJI DNK DZA EGY ERI ESH ESP EST ETH FIN FRA FRO GAB GAZ GBR GEO GHA GIB GIN GMB GNB GNQ GOL GRC HRV HUN ' +
        'IRL IRN IRQ ISL ISR ITA JOR KAZ KEN KGZ KWT LBN LBR LBY LIE LSO LTU LUX LVA MAR MCO MDA MDG MKD MLI MLT MNE ' +
        'MOZ MRT MUS MWI MYT NAM NER NGA NLD NOR OMN PAK POL PRT QAT REU ROU RUS RWA SAU SCG SDN SEN SHN SLE SMR SOM ' +
        'STP SVK SVN SWE SWZ SYC SYR TCD TGO TJK TKM TUN TUR TZA UGA UKR UNN UZB WES YEM ZAF ZMB ZWE',
    ),
    neighbours: list('GGY GRL IMN SRB VAT'),
    smallestPiece: 40,
    frame: [900, 0, 6200, 5000],
    labels: { EMEA: [2736, 1341, 1136, 1557] },
    cities: {},
  },
  latinAmerica: {
    top: { layer: 'region', id: 'LAT' },
    countries: list(
      'CYM KNA PRY CUB SLV ATG DOM TCA PRI MTQ AIA GLP HTI BRA JAM ANT CHL ABW VIR PAN GTM TTO BRB LCA DMA FLK BOL ' +
        'GRD BHS ECU NIC BMU VCT BLZ CRI MSR VGB GUF COL HND ARG URY PER VEN MEX SUR GUY',
    ),
    labels: { LAT: [4337, 1587, 1015, 2117], TCA: [4210, 622, 1, 0], BMU: [4636, 23, 1, 0] },
    cities: {},
  },
  usaAndCanada: {
    top: { layer: 'region', id: 'NA' },
    countries: list('USA CAN'),
    points: { count: 4218, of: 'top' },
    labels: { NA: [3088, 1168, 1521, 3137], CAN: [3088, 1168, 1521, 1419], USA: [3187, 2798, 1438, 1421] },
    cities: {},
  },
};

/** Countries that no map of a continent or region has, or only one of them. */
export const otherCountries: Record<'continent' | 'region', Record<string, string[]>> = {
  continent: {
    NA: list('ANT GRL'),
    EU: ['SJM'],
    AU: list('ASM COK FJI FSM GUM KIR MHL MNP NCL NFK NIU PLW PYF SLB TON TUV VUT WLF WSM'),
  },
  region: { APAC: list('ASM COK KIR NIU PYF TON WLF WSM'), EMEA: list('GRL SJM'), NA: ['SPM'] },
};

/**
 * Being a function declaration, it is hoisted and can fill the tables above while the module
 * loads; a const in this place would throw there.
 */
function list(ids: string): string[] {
  // Splits at each single blank, so strings joined with + need one at the seam: 'TZA ' + 'MWI'
  // gives two ids, but without the blank it would be the one id TZAMWI, for which no name is
  // found. Two blanks in a row would give an empty id between them.
  return ids.split(' ');
}
