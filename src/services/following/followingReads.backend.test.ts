/*
 * Checks how the three Following reads use the cache when the device goes offline.
 */
import { setUpApp } from '@dev/testing/appBackend';

import { loadFollowingActivity, loadFollowingEvents, loadFollowingStoryRows } from './followingReads';

const app = setUpApp();

test('offline, the last result is still returned, but a forced refresh fails', async () => {
  const { id: viewerUserId } = await app.signInNewMember();
  const scope = {
    viewerUserId,
    cityKey: 'miami',
    cityName: 'Miami',
    isTravel: false,
    followedSubjects: [],
  };
  // Both rounds use the same scope, limits and refresh tokens, and so the same cache keys. Using
  // allSettled gives the outcome of each read, even if another one rejects.
  const readAll = (forceRefresh: boolean) =>
    Promise.allSettled([
      loadFollowingEvents(scope, { forceRefresh }),
      loadFollowingActivity(scope, { refreshToken: 0 }, { forceRefresh }),
      loadFollowingStoryRows(scope, { refreshToken: 0, limit: 10 }, { forceRefresh }),
    ]).then((reads) => reads.map(({ status }) => status));

  // Fills the cache while still online.
  await readAll(true);
  app.goOffline();
  expect(await readAll(false)).toEqual(['fulfilled', 'fulfilled', 'fulfilled']);
  expect(await readAll(true)).toEqual(['rejected', 'rejected', 'rejected']);
});
