import { buildInitialDraft } from '@/domain/create/initialDraft';

import { changeHostCity, chooseMatch, resolveSelectedHostCity } from './hostCityChoice';
import { findMissingRequirement, listSceneRequirements, VENUE_PROMO_REQUIREMENTS } from './sceneReadiness';

const ID = 'e1e1e1e1-0000-4000-8000-000000000001';
const draft = { ...buildInitialDraft(), title: 'Red end', city: 'Los Angeles', cityKey: 'los-angeles' };

test('each kind of World Cup event has its own required details', () => {
  const missing = (...args: Parameters<typeof listSceneRequirements>) =>
    findMissingRequirement(draft, listSceneRequirements(...args));

  expect(missing('watch_party', 'basics')).toBe('match');
  expect(missing('fan_meetup', 'basics')).toBeNull();
  expect(missing('fan_meetup', 'preview')).toBe('spot');
  expect(
    findMissingRequirement({ ...draft, startTime: '' }, listSceneRequirements('fan_zone', 'details')),
  ).toBe('schedule');
  // A typed venue isn't a listed place, so it can't be promoted.
  expect(findMissingRequirement({ ...draft, venueName: 'Pier 9' }, VENUE_PROMO_REQUIREMENTS)).toBe(
    'listedPlace',
  );
  const promo = { ...draft, watchPlaceId: ID };
  expect(findMissingRequirement({ ...promo, worldCupTeamCode: 'XXX' }, VENUE_PROMO_REQUIREMENTS)).toBe(
    'subject',
  );
  expect(findMissingRequirement({ ...promo, worldCupTeamCode: 'BR' }, VENUE_PROMO_REQUIREMENTS)).toBeNull();
});

test('choosing a match sets the time in its city’s time zone, and changing the city clears the match', () => {
  const chosen = chooseMatch(draft, { id: ID, kickoffAt: '2026-06-12T06:30:00.000Z' });
  expect(chosen).toEqual({ matchId: ID, date: '2026-06-11', startTime: '23:30', endTime: '01:30' });
  expect(chooseMatch(draft, { id: ID, kickoffAt: 'soon' })).toEqual({ matchId: ID });

  const placed = { ...draft, ...chosen, watchPlaceId: ID, venueName: 'Pier 9' };
  const miami = { cityKey: 'miami', cityName: 'Miami' };
  expect(changeHostCity(placed, miami)).toMatchObject({ city: 'Miami', matchId: undefined, venueName: '' });
  expect(changeHostCity(placed, { cityKey: 'los-angeles', cityName: 'LA' })).toEqual({});
  expect(resolveSelectedHostCity({ cityName: ' miami ' })?.cityKey).toBe('miami');
  expect(resolveSelectedHostCity({ cityKey: 'austin' })).toBeUndefined();
});
