/*
 * Checks how stored preferences become the opening filters, from raw JSON through parsing to the
 * resolved selection. The helper runs both steps against the same current filters.
 */
import { parseDiscoveryPreferences, resolveOpeningSelection } from './discoveryPresets';

const current = {
  interests: ['art'],
  languages: ['spanish'],
  venueTypes: ['bar'],
  vibes: ['tonight', 'grown_crowd'],
};
const openWith = (stored: unknown) => resolveOpeningSelection(parseDiscoveryPreferences(stored), current);

// The null entry is dropped while parsing. "french" goes because the sheet doesn't offer it, and
// "free" replaces "tonight" because both stand for sections, while "grown_crowd" isn't a section
// and stays.
test('the default preset replaces the filters that it contains, and keeps the others', () => {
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

test('if the default preset was deleted, the default time filter applies, and invalid preferences change nothing', () => {
  expect(openWith({ defaultPresetId: 'gone', defaultDiscoveryQuickFilter: 'today' })).toEqual({
    quickFilter: 'today',
  });
  expect(openWith('nonsense')).toEqual({});
});
