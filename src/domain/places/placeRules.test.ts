import { buildPin, buildPlace } from '@dev/testing/fixtures/places';
import { initI18n } from '@i18n/i18n';

import { resolveFanPassportInterestProfile } from '@/domain/ranking/taste/fanInterestProfile';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS } from '@/domain/sports/preferences/teamPreference';
import { DEFAULT_WORLD_CUP_WATCH_PREFERENCES } from '@/domain/sports/preferences/watchPreferences';

import { findBestWatchPlaceForEvent, scoreEventPlaceMatch } from './eventPlaceMatch';
import { formatPlaceDistanceLabel } from './placeDistance';
import { isNamedPlaceRequestQuery } from './requests/namedPlaceQuery';
import { resolveMapPlaceFanPassportLines } from './text/placeLines';
import { resolveWatchSpotCardSubtitle } from './text/placeText';

afterEach(() => initI18n('en'));

it.each([
  [{ venueName: 'blue-anchor', cityKey: 'nyc-new-jersey' }, 82],
  [{ venueName: 'Other', address: '12 MAIN ST.' }, 76],
  [{ venueName: 'Other', lat: 40.7275, lng: -73.9815 }, 68],
  [{ venueName: 'Blue Anchor', cityKey: 'miami' }, 45],
])('scores an event with %j at %d', (fields, score) => {
  expect(scoreEventPlaceMatch({ id: 'e', ...fields }, buildPlace({ addressDisplay: '12 Main St' }))).toBe(
    score,
  );
});

it('links no place if two fit about equally well', () => {
  const event = { id: 'e', venueName: 'Blue Anchor', cityKey: 'nyc-new-jersey', cityName: 'New York' };
  expect(findBestWatchPlaceForEvent(event, [buildPlace()])?.score).toBe(82);
  expect(
    findBestWatchPlaceForEvent(event, [buildPlace(), buildPlace({ id: 'b', cityKey: null })]),
  ).toBeNull();
});

it.each([
  [0.03, '50 m from your device'],
  [5, '3.1 mi from your device'],
  [20, '12 mi from your device'],
  [403, null],
])('labels %d km as %s', (km, label) => {
  expect(
    formatPlaceDistanceLabel({ latitude: 25, longitude: -80 }, { lat: 25 + km / 111.195, lng: '-80' }),
  ).toBe(label);
});

it.each([
  [{ description: 'Lorem ipsum', venueType: 'sports_bar', cityName: 'Hoboken' }, 'Sports bar · Hoboken'],
  [{ name: 'Café Luna', cityName: 'Smallville' }, 'Cafe · Smallville'],
  [{ name: 'Luna Bar', addressDisplay: '12 N Harlem Ave, Chicago', cityName: 'Chicago' }, 'Bar · Chicago'],
  [{ name: 'Luna', addressDisplay: '5 Hudson St', cityName: 'Hoboken' }, '5 Hudson St'],
])('gives %j the subtitle "%s"', (spot, subtitle) => {
  expect(resolveWatchSpotCardSubtitle(spot)).toBe(subtitle);
});

it('accepts only the name of a single place as a request', () => {
  const queries = [
    'Blue Anchor',
    'Rooftop 93',
    'Club 77',
    'Mike’s Boxing Gym',
    'Taylor Swift concert',
    'mini golf',
    'knicks game',
    'party 4 my birthday',
    'Restaurantes',
    'bars near me',
    'jazz tonight',
    '!!!',
    'x'.repeat(121),
  ];
  expect(queries.filter(isNamedPlaceRequestQuery)).toEqual([
    'Blue Anchor',
    'Rooftop 93',
    'Club 77',
    'Mike’s Boxing Gym',
  ]);
});

it.each([
  ['en', ['Good for Panama fans', 'Big screen']],
  ['fr', ['Idéal pour les fans du Panama', 'Écran géant']],
  ['pt', ['Bom para torcedores do Panamá', 'Telão']],
] as const)('tells a reader why a place suits them (%s)', async (language, lines) => {
  const interests = resolveFanPassportInterestProfile({
    profile: {
      worldCupTeams: {
        ...EMPTY_PROFILE_WORLD_CUP_TEAMS,
        modeEnabled: true,
        primaryTeam: { code: 'PA', label: 'Panama' },
        preferences: { ...DEFAULT_WORLD_CUP_WATCH_PREFERENCES, showFanZonesAndPublicViews: true },
      },
    },
  });
  const pin = buildPin({ vibeTags: ['Panama', 'Big screen'] });
  await initI18n(language);
  expect(resolveMapPlaceFanPassportLines(pin, interests)).toEqual(lines);
});
