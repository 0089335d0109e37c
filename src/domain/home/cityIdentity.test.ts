/*
 * Checks how keys and names lead to a city design, when the shell keeps the default one, and which
 * events count towards a programme.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { MIAMI_CITY_IDENTITY, resolveCityIdentity, resolveShellCityIdentity } from './cityIdentity';
import { selectCulturalOverlayEvents } from './culturalOverlays';

test('Miami is found by its keys and names, and its design is used only where its events are shown', () => {
  // "north-miami" gets the default design because a key must start with "miami-" or equal a listed
  // slug.
  const keys = ['miami_fl', 'Miámi', 'wynwood', 'north-miami'].map((key) => resolveCityIdentity(key).key);
  expect(keys).toEqual(['miami', 'miami', 'miami', 'default']);

  const place = { cityKey: 'miami', displayName: 'Miami', source: 'user' } as const;
  expect(resolveShellCityIdentity(place, 'miami').key).toBe('miami');
  expect(resolveShellCityIdentity(place, 'orlando').key).toBe('default');
  expect(resolveShellCityIdentity({ ...place, source: 'fallback' }, 'miami').key).toBe('default');
});

test('an event belongs to a programme if it names the programme, has a source and takes place on one of its days', () => {
  // This start is 21:00 on 6 December in New York, still the programme's last day. The "late"
  // event starts at 10:00 on the 7th. "Smart weekend" contains "art week", but not at the start of
  // a word.
  const party = { title: 'Art Basel party', sourceUrl: 'https://a.test', startTime: '2026-12-07T02:00:00Z' };
  const events = [
    buildEvent({ ...party, id: 'last-night' }),
    buildEvent({ ...party, id: 'unsourced', sourceUrl: undefined }),
    buildEvent({ ...party, id: 'late', startTime: '2026-12-07T15:00:00Z' }),
    buildEvent({ ...party, id: 'unrelated', title: 'Smart weekend' }),
  ];
  const selected = MIAMI_CITY_IDENTITY.culturalOverlays.flatMap((overlay) =>
    selectCulturalOverlayEvents(overlay, events),
  );
  expect(selected.map(({ id }) => id)).toEqual(['last-night']);
});
