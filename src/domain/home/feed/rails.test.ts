import { buildEvent } from '@dev/testing/fixtures/events';

import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import { buildForYouRailEvents } from './rails';

test('an interest with many events leaves room for the others', () => {
  const parties = Array.from({ length: 20 }, (_, n) =>
    buildEvent({ id: `party-${n}`, category: 'watch_party' }),
  );
  const concerts = Array.from({ length: 3 }, (_, n) => buildEvent({ id: `concert-${n}`, category: 'music' }));
  const weights = buildUserDiscoveryWeights({
    interests: [
      { id: 'int-sports', label: 'Sports', category: 'sports' },
      { id: 'int-music', label: 'Music', category: 'music' },
    ],
  });
  const ids = buildForYouRailEvents([...parties, ...concerts], weights).map(({ id }) => id);
  expect(ids).toHaveLength(10);
  expect(ids.filter((id) => id.startsWith('concert'))).toHaveLength(3);
  expect(ids.slice(0, 2).some((id) => id.startsWith('concert'))).toBe(true);
});
