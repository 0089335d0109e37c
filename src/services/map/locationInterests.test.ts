import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import {
  clearMapLocationInterests,
  isMapLocationInterested,
  listMapLocationInterests,
  toggleMapLocationInterest,
} from './locationInterests';

beforeEach(async () => {
  await clearMapLocationInterests();
  setSignedInUser(ANA_ID);
});

it('treats all names of a country as one interest, and keeps it apart from other members’ interests', async () => {
  await Promise.all(
    ['Mexico', 'USA', ' us '].map((name) => toggleMapLocationInterest('notify_country', name)),
  );
  // "USA" and " us " are the same country, so the second toggle removed what the first had added.
  expect(await listMapLocationInterests('notify_country')).toEqual(['mexico']);

  setSignedInUser('99999999-9999-4999-8999-999999999999');
  expect(await isMapLocationInterested('notify_country', 'mx')).toBe(false);
  setSignedInUser(ANA_ID);
  expect(await isMapLocationInterested('notify_country', 'mx')).toBe(true);
});

it('stores nothing when the member signs out during a change', async () => {
  const change = toggleMapLocationInterest('follow_city', 'miami');
  setSignedInUser(null);
  await expect(change).rejects.toThrow('map_location_interest_owner_changed');
  expect(device.storage.has('mapLocationInterest:v1')).toBe(false);
});

test('an interest that was added in another browser tab is kept', async () => {
  setSignedInUser(ANA_ID);
  await toggleMapLocationInterest('follow_city', 'miami');
  device.openTab();
  (await import('@dev/testing/session')).setSignedInUser(ANA_ID);
  const otherTab = await import('./locationInterests');
  await otherTab.toggleMapLocationInterest('follow_city', 'boston');

  await toggleMapLocationInterest('follow_city', 'austin');
  expect(await listMapLocationInterests('follow_city')).toEqual(['miami', 'boston', 'austin']);
});
