import { act, renderHook } from '@testing-library/react-native';

import { MAP_CATEGORY_PIN_COLORS } from '@design/tokens/categoryColors';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { useV4CardPreferencesStore } from '@/stores/settings/useV4CardPreferencesStore';

import { useEventCardLook } from './useEventCardLook';

it('draws the cards of each surface as the member chose', async () => {
  setSignedInUser(ANA_ID);
  const store = useV4CardPreferencesStore.getState();
  await act(() => store.hydrateForOwner(ANA_ID));
  await act(() =>
    store.setPreferences({
      layout: 'featured',
      mediaRatio: '4:5',
      accent: 'category',
      surfaceLayouts: { creator: 'compact', pulse: 'text' },
    }),
  );
  const lookAt = (...surface: Parameters<typeof useEventCardLook>) =>
    renderHook(() => useEventCardLook(...surface)).result.current;

  // Several event categories share a colour: "food_drink" has the colour of "food".
  expect(lookAt('plans', 'food_drink')).toMatchObject({
    isRow: false,
    frame: { borderColor: MAP_CATEGORY_PIN_COLORS.food },
    picture: { width: '100%', height: 184 },
    title: { variant: 'sectionHeading', numberOfLines: 2 },
  });
  expect(lookAt('creator')).toMatchObject({ isRow: true, picture: { width: 86, height: 107.5 } });
  expect(lookAt('pulse')).toMatchObject({ picture: undefined, title: { numberOfLines: undefined } });
  expect(lookAt('room')).toMatchObject({ isRow: true, padding: 20 });
});
