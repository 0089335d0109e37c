/*
 * Builds the US Open 2026 player lists from plain names. Singles and mixed pairs get ids derived
 * from family names, while the women's doubles pair has a handwritten one. The three lists are
 * made once, at module load, and listUsOpen2026Players joins them in a fixed order.
 */
import { splitFoldedWords } from '@/core/text/fold';

import type { MajorEventPlayer } from './majorEvent';

const MEN = [
  'Carlos Alcaraz',
  'Jannik Sinner',
  'Novak Djokovic',
  'Alexander Zverev',
  'Taylor Fritz',
  'Ben Shelton',
  'Lorenzo Musetti',
  'Daniil Medvedev',
  'Casper Ruud',
  'Frances Tiafoe',
];
const WOMEN = [
  'Aryna Sabalenka',
  'Iga Swiatek',
  'Coco Gauff',
  'Elena Rybakina',
  'Jessica Pegula',
  'Amanda Anisimova',
  'Mirra Andreeva',
  'Naomi Osaka',
];

/**
 * Takes the last word only, so two singles players with the same family name would get the same
 * id, even across the two tours.
 */
const familyName = (name: string) => splitFoldedWords(name).at(-1);

function singles(tour: 'atp' | 'wta', names: string[]): MajorEventPlayer[] {
  return names.map((name) => ({
    id: `uso2026-p-${familyName(name)}`,
    name,
    tour,
    listingKind: 'entry_list',
  }));
}

/**
 * The order of the names matters: swapping the partners gives another id. The xd part keeps a
 * pair's id apart from the singles ids.
 */
function mixedPair(
  name: string,
  pairPartner: string,
  listingKind: MajorEventPlayer['listingKind'],
): MajorEventPlayer {
  return {
    id: `uso2026-xd-${familyName(name)}-${familyName(pairPartner)}`,
    name,
    pairPartner,
    tour: 'mixed',
    listingKind,
  };
}

export const US_OPEN_2026_SINGLES_ENTRY_LIST: readonly MajorEventPlayer[] = [
  ...singles('atp', MEN),
  ...singles('wta', WOMEN),
];

export const US_OPEN_2026_MIXED_DOUBLES_ENTRY_LIST: readonly MajorEventPlayer[] = [
  mixedPair('Sara Errani', 'Andrea Vavassori', 'wildcard'),
  mixedPair('Iga Swiatek', 'Casper Ruud', 'entry_list'),
  mixedPair('Elena Rybakina', 'Taylor Fritz', 'entry_list'),
  mixedPair('Taylor Townsend', 'Ben Shelton', 'entry_list'),
];

export const US_OPEN_2026_WOMENS_DOUBLES_WILDCARDS: readonly MajorEventPlayer[] = [
  {
    id: 'uso2026-wd-venus-leylah',
    name: 'Venus Williams',
    pairPartner: 'Leylah Fernandez',
    tour: 'wta',
    listingKind: 'wildcard',
  },
];

/**
 * Gives a new array on each call. Some names occur twice, such as Casper Ruud in singles and as a
 * mixed partner, so tell entries apart by id.
 */
export function listUsOpen2026Players(): MajorEventPlayer[] {
  return [
    ...US_OPEN_2026_SINGLES_ENTRY_LIST,
    ...US_OPEN_2026_MIXED_DOUBLES_ENTRY_LIST,
    ...US_OPEN_2026_WOMENS_DOUBLES_WILDCARDS,
  ];
}
