/*
 * Runs the picker, the place and city lookups and the overrides against the real catalog, so a
 * changed id, prefix or shelf can fail here. The tests compare ids and addresses with patterns
 * instead of exact pictures, which leaves room for adding pictures to a pool.
 */
import { readImageAddress } from '../imageSource';
import { MATCH_HERO_FALLBACK_ASSET_IDS, resolveMatchHeroFallbackAssetById } from '../matchday/matchHeroPool';
import { pickCityImageFromPool, resolveCityImageByRegionalKey } from '../sources/cityImages';
import { resolvePlaceDisplayImageSource } from '../sources/placeImageSource';
import {
  assignDeterministicFallbackImagesForSection,
  selectDeterministicFallbackImage,
} from './fallbackPick';
import { FALLBACK_IMAGE_REGISTRY } from './registry';
import { setRemoteFallbackMediaRecords } from './remoteOverrides';

/**
 * The pick depends on a hash of the id, so a single id would exercise just one picture of a pool.
 * Forty ids reach more positions.
 */
const SEEDS = Array.from({ length: 40 }, (_, index) => `place-${index}`);

test('registry ids are unique, and every id of the match hero list has a picture', () => {
  const ids = FALLBACK_IMAGE_REGISTRY.map(({ registryId }) => registryId);
  expect([...new Set(ids)]).toEqual(ids);
  // The filter keeps the ids without a picture, so a failure lists them by name.
  expect(MATCH_HERO_FALLBACK_ASSET_IDS.filter((id) => !resolveMatchHeroFallbackAssetById(id))).toEqual([]);
});

// The Knicks row shows that a team in the name outweighs the venue type, and the last row that an
// unknown type falls back to the city.
test.each([
  ['bar', 'Low Light', /speakeasy|lounge/],
  ['sports_bar', 'Extra Time', /sports-(pub|bar)|big-screen|watch-party/],
  ['sports_bar', 'Knicks Corner', /basketball/],
  ['restaurant', 'Magic Spoon', /food|restaurant/],
  ['fan_zone', 'The Plaza', /fan-zone|fans/],
  ['other', 'Somewhere', /miami-city/],
])('a %s named %s without a photo gets a fitting picture', (venueType, venueName, picture) => {
  for (const placeId of SEEDS) {
    const source = resolvePlaceDisplayImageSource({ placeId, venueName, venueType, cityKey: 'miami' });
    expect(readImageAddress(source)).toMatch(picture);
  }
});

test('a city’s own pictures are shown only in that city', () => {
  const picksIn = (cityKey: string) =>
    SEEDS.flatMap((entityId) => [
      selectDeterministicFallbackImage({ entityId, cityKey }).key,
      readImageAddress(pickCityImageFromPool(`${cityKey} ${entityId}`)),
    ]);
  // Covers the id prefixes of `LOCAL_FAMILIES`, and has to grow with that list.
  const LOCAL =
    /nyc-(brooklyn|manhattan|queens)|san-diego|twin-cities|(denver|miami|tampa|pittsburgh|tijuana)-city/;

  for (const pick of picksIn('Brooklyn')) expect(pick).toMatch(/nyc-(brooklyn|manhattan|queens)/);
  for (const pick of picksIn('boston')) expect(pick).not.toMatch(LOCAL);
});

test('a section repeats no picture until the pool is used up', () => {
  // Holds only while the music pool has at least eight pictures; a smaller pool would have to
  // repeat one.
  const inputs = SEEDS.slice(0, 8).map((entityId) => ({ entityId, category: 'Music' }));
  const keys = Array.from(assignDeterministicFallbackImagesForSection(inputs).values(), ({ key }) => key);
  expect(new Set(keys).size).toBe(8);
});

test('the last valid override replaces a city’s picture until the overrides are cleared', () => {
  // The second row wins once its spaces are trimmed, and the third is refused for its scheme
  // without undoing the second.
  setRemoteFallbackMediaRecords([
    { key: 'city-england', publicUrl: 'https://art.example/old.jpg' },
    { key: ' city-england ', publicUrl: ' https://art.example/new.jpg ' },
    { key: 'city-england', publicUrl: 'ftp://art.example/refused.jpg' },
  ]);
  expect(resolveCityImageByRegionalKey('gb-eng')).toEqual({ uri: 'https://art.example/new.jpg' });
  // The overrides are shared module state, so clearing them also keeps them from reaching later
  // tests.
  setRemoteFallbackMediaRecords([]);
  expect(readImageAddress(resolveCityImageByRegionalKey('London'))).toMatch(/city-england/);
});
