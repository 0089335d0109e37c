import { buildEvent } from '@dev/testing/fixtures/events';

import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';

import { applyHomeEventFilters, type HomeEventFilterOptions } from './homeFilters';
import { applyHomeTextFilter } from './homeSearch';

const now = new Date('2026-07-08T12:00:00-04:00');
const event = (title: string, category: string, day: string, more = {}) =>
  buildEvent({
    title,
    category,
    cityKey: 'miami',
    startTime: `2026-07-${day}T20:00:00-04:00`,
    endTime: undefined,
    ...more,
  });

const events = [
  event('Jazz Trio', 'music', '08'),
  event('Jazz Brunch', 'music', '11'),
  event('Sunset Yoga', 'sports', '08', { sourcePayload: { event_category: 'fitness' } }),
  event('Techno Cellar', 'music', '12', {
    cityKey: 'nyc-new-jersey',
    venue: { location: { city: 'New York', coordinates: [40.68, -73.95] } },
  }),
];

test.each<[HomeEventFilterOptions, string[]]>([
  [{ searchQuery: 'yoga' }, ['Sunset Yoga']],
  [{ quickFilter: 'today', eventCategory: 'music' }, ['Jazz Trio']],
  [{ eventCategory: 'sports' }, []],
  [
    {
      searchQuery: 'yoga',
      sceneSearchParsed: parseSceneSearchQuery('jazz tonight'),
      // The member searched in New York, and then chose Miami.
      sceneSearchLocation: { locationMode: 'active_city', backendCityKey: 'nyc-new-jersey' },
    },
    ['Jazz Trio'],
  ],
  [
    {
      searchQuery: 'jazz brunch',
      sceneSearchParsed: parseSceneSearchQuery('jazz brunch'),
      sceneSearchLocation: { locationMode: 'active_city', backendCityKey: 'austin' },
    },
    ['Jazz Brunch'],
  ],
  [
    {
      searchQuery: 'techno in Brooklyn',
      sceneSearchParsed: parseSceneSearchQuery('techno in Brooklyn'),
      sceneSearchLocation: { locationMode: 'explicit_city', backendCityKey: 'brooklyn' },
    },
    ['Techno Cellar'],
  ],
])('filter %# returns only matching events', (options, titles) => {
  const filters = { ...options, applyTextFilter: applyHomeTextFilter };
  expect(applyHomeEventFilters(events, filters, now).map(({ title }) => title)).toEqual(titles);
});
