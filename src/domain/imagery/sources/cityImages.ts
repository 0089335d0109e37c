import { pickByStringHash } from '@/core/text/hash';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

import { type CityImageKey, cityImages } from '../catalog/cityCatalog';
import { currentSourceOf } from '../catalog/remoteOverrides';
import type { ImageSource } from '../imageSource';

const SHARED_CODES = {
  AR: 'argentina',
  CO: 'colombia',
  ES: 'spain',
  FR: 'france',
  DE: 'germany',
  BR: 'fans',
  US: 'fanZone',
  MX: 'fanZone',
  CA: 'fanZone',
  PT: 'portugal',
  CD: 'drCongo',
} as const;
const COUNTRY_CODES = { ...SHARED_CODES, GB: 'england' } as const;
const TEAM_CODES = {
  ...SHARED_CODES,
  'GB-ENG': 'england',
  JP: 'nycNightlife',
  MA: 'fans',
  NL: 'germany',
} as const;

const SAN_DIEGO = /san[\s_-]*diego/i;
const MIAMI = /miami|south[\s_-]*beach/i;
const QUEENS = /queens|flushing|long[\s_-]*island[\s_-]*city|(^|[\s_-])lic($|[\s_-])/i;
const NEW_YORK = /new[\s_-]*york|nyc|brooklyn|manhattan/i;
const PITTSBURGH = /pittsburgh|steel[\s_-]*city/i;

/** The first match wins. */
const REGIONS: [RegExp, CityImageKey][] = [
  [SAN_DIEGO, 'sanDiegoBaySkyline'],
  [/denver/i, 'denverCityDowntownFrontRangeSkyline'],
  [MIAMI, 'miamiCityDowntownWaterfront'],
  [/tampa/i, 'tampaCityRiverwalkSkylineDay'],
  [QUEENS, 'nycQueensSubwayUnisphere'],
  [NEW_YORK, 'nycManhattanBryantPark'],
  [PITTSBURGH, 'pittsburghCityDuquesneIncline'],
  [/tijuana/i, 'tijuanaCityArcoBoulevard'],
  [/argentina|buenos/i, 'argentina'],
  [/colombia|bogota/i, 'colombia'],
  [/england|london|manchester/i, 'england'],
  [/spain|madrid|barcelona/i, 'spain'],
  [/france|paris/i, 'france'],
  [/germany|berlin|munich/i, 'germany'],
  [/portugal|lisbon/i, 'portugal'],
  [/congo|kinshasa/i, 'drCongo'],
  [/brazil|sao paulo|rio/i, 'fans'],
  [/mexico|guadalajara|monterrey|toronto|vancouver|canada/i, 'fanZone'],
  [
    /new jersey|atlanta|dallas|houston|seattle|philadelphia|boston|kansas|los angeles|bay area/i,
    'nycNightlife',
  ],
  [/fan.?zone|watch.?party|world.?cup/i, 'fanZone'],
];

const REGIONAL_POOLS = [
  { seeds: [NEW_YORK, QUEENS], members: /^nyc(Brooklyn|Manhattan|Queens)/ },
  { seeds: [SAN_DIEGO], members: /^sanDiego/ },
  { seeds: [/denver/i], members: /^denverCity/ },
  { seeds: [MIAMI], members: /^miamiCity/ },
  { seeds: [/tampa/i], members: /^tampaCity/ },
  { seeds: [PITTSBURGH], members: /^pittsburghCity/ },
  { seeds: [/tijuana/i], members: /^tijuanaCity/ },
];

export function getCityImageSource(key: CityImageKey): ImageSource {
  return currentSourceOf(cityImages[key]);
}

export function resolveCityImageByTeamCode(code: MaybeText): ImageSource | undefined {
  return isKeyOf(TEAM_CODES, code) ? getCityImageSource(TEAM_CODES[code]) : undefined;
}

export function resolveCityImageByCountryCode(code: MaybeText): ImageSource | undefined {
  return isKeyOf(COUNTRY_CODES, code) ? getCityImageSource(COUNTRY_CODES[code]) : undefined;
}

/** The key can be a team or country code, a city key or a place name. */
export function resolveCityImageByRegionalKey(regionalKey: MaybeText): ImageSource | undefined {
  const key = trimToEmpty(regionalKey);
  const [, regional] = REGIONS.find(([pattern]) => pattern.test(key)) ?? [];
  return (
    resolveCityImageByTeamCode(key.toUpperCase()) ??
    resolveCityImageByCountryCode(key.toUpperCase()) ??
    (regional && getCityImageSource(regional))
  );
}

/** Undefined if the catalog has no picture of the city itself. For London, it has only a picture for England. */
export function findPictureOfCity(place: MaybeText): ImageSource | undefined {
  const isPictured = REGIONAL_POOLS.some(({ seeds }) => seeds.some((pattern) => pattern.test(place ?? '')));
  return isPictured ? resolveCityImageByRegionalKey(place) : undefined;
}

export function resolveWorldCupDefaultHeroImage(): ImageSource {
  return getCityImageSource('fans');
}

export function resolveWorldCupHeroImage(teamCode?: MaybeText): ImageSource {
  return resolveCityImageByTeamCode(teamCode) ?? resolveWorldCupDefaultHeroImage();
}

export function findCityImageInPool(seed: string): ImageSource | undefined {
  const region = REGIONAL_POOLS.find(({ seeds }) => seeds.some((pattern) => pattern.test(seed)));
  const pool = Object.entries(cityImages)
    .filter(([key]) => REGIONAL_POOLS.find(({ members }) => members.test(key)) === region)
    .map(([, entry]) => entry);
  const picture = pickByStringHash(pool, seed);
  return picture && currentSourceOf(picture);
}

export function pickCityImageFromPool(seed: string): ImageSource {
  return findCityImageInPool(seed) ?? resolveWorldCupDefaultHeroImage();
}
