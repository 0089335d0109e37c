import { device } from '@dev/testing/device';

import { DEFAULT_V4_CARD_PREFERENCES as DEFAULTS } from '@/domain/settings/cardPreferences';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { useV4CardPreferencesStore, v4CardPreferencesStorageKey } from './useV4CardPreferencesStore';

const state = useV4CardPreferencesStore.getState;

beforeEach(async () => {
  device.storage.clear();
  await state().hydrateForOwner(null);
});

it.each([
  [
    { version: 1, preferences: { layout: 'featured', surfaceLayouts: { room: 'text' } } },
    { layout: 'featured' },
  ],
  [
    { version: 2, preferences: { mediaRatio: '3:2', showImage: 'yes', accent: 'purple' } },
    { accent: 'purple' },
  ],
  [
    { version: 2, preferences: { surfaceLayouts: { room: 'compact', plans: 'wide', feed: 'text' } } },
    { surfaceLayouts: { room: 'compact' } },
  ],
  [{ version: 3, preferences: { layout: 'text' } }, {}],
])('loads the valid parts of %j', async (stored, loaded) => {
  device.storage.set(v4CardPreferencesStorageKey('ana'), JSON.stringify(stored));
  await state().hydrateForOwner('ana');
  expect(state().preferences).toEqual({ ...DEFAULTS, ...loaded });
});

it('keeps each member’s choices apart, even when a read or write finishes after the account has changed', async () => {
  await state().hydrateForOwner('ana');
  const [saved] = await Promise.all([
    state().setPreferences({ layout: 'compact' }),
    state().hydrateForOwner('ben'),
  ]);
  expect(saved).toBe(false);

  await Promise.all([state().hydrateForOwner('ana'), state().hydrateForOwner(null)]);
  expect(state()).toMatchObject({ ownerId: null, preferences: DEFAULTS });

  await state().hydrateForOwner('ana');
  expect(state().preferences.layout).toBe('compact');
});

it('refuses a change while another one is being saved, and undoes a change that could not be written', async () => {
  await state().hydrateForOwner('ana');
  const results = await Promise.all([
    state().setPreferences({ layout: 'text' }),
    state().setPreferences({ accent: 'purple' }),
  ]);
  expect(results).toEqual([true, false]);

  jest.spyOn(keyValueStorage, 'setItem').mockRejectedValueOnce(new Error('disk full'));
  expect(await state().setPreferences({ layout: 'featured' })).toBe(false);
  expect(state()).toMatchObject({
    error: 'write',
    saving: false,
    preferences: { layout: 'text', accent: 'mint' },
  });
});
