import { act } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { updateDiscoveryPreferences } from '@/services/home/discoveryPreferences';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { HomeFilterProvider, useHomeFilter } from '../homeFilterContext';
import { useExpandableSearch } from '../useExpandableSearch';
import { useViewToggle } from '../useViewToggle';
import { useOpeningPreferences } from './useOpeningPreferences';

test.each([
  ['opens the member’s preferred view', undefined, { view: 'map', isOpen: false, text: '' }],
  [
    'doesn’t replace a search that a notification opens',
    'salsa',
    { view: 'events', isOpen: true, text: 'salsa' },
  ],
])('home %s', async (_, query, expected) => {
  await updateDiscoveryPreferences(null, () => ({ defaultHomeView: 'map' }));
  let shown;
  function Home() {
    useOpeningPreferences();
    const { currentView, viewRequests } = useViewToggle(['events', 'map'], 'events');
    const { overlayVisible } = useExpandableSearch(currentView, viewRequests);
    shown = { view: currentView, isOpen: overlayVisible, text: useHomeFilter().searchQuery };
    return null;
  }
  renderRouter({
    index: () => (
      <HomeFilterProvider>
        <Home />
      </HomeFilterProvider>
    ),
  });
  if (query) act(() => useHomeNavigationStore.getState().requestHomeEventSearch(query));
  await act(async () => undefined);
  expect(shown).toEqual(expected);
});
