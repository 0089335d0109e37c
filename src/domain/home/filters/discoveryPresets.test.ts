import { parseDiscoveryPreferences, resolveOpeningSelection } from './discoveryPresets';

const current = {
  interests: ['art'],
  languages: ['spanish'],
  venueTypes: ['bar'],
  vibes: ['tonight', 'grown_crowd'],
};
const openWith = (stored: unknown) => resolveOpeningSelection(parseDiscoveryPreferences(stored), current);

test('the default preset replaces what it names, and keeps the rest', () => {
  const preset = {
    id: 'a',
    name: 'Cheap',
    categoryFilter: 'fitness',
    discoveryFilter: 'free_nearby',
    languages: ['english', 'french'],
  };
  expect(openWith({ presets: [null, preset], defaultPresetId: 'a' })).toEqual({
    quickFilter: null,
    eventCategoryFilter: 'fitness',
    activeFilters: {
      interests: ['art'],
      languages: ['english'],
      venueTypes: ['bar'],
      vibes: ['grown_crowd', 'free'],
    },
  });
});

test('a deleted default gives way to the default time, and unreadable preferences change nothing', () => {
  expect(openWith({ defaultPresetId: 'gone', defaultDiscoveryQuickFilter: 'today' })).toEqual({
    quickFilter: 'today',
  });
  expect(openWith('nonsense')).toEqual({});
});
