/*
 * Checks how a host's state and a session's status combine into the card's lifecycle, and how the
 * card's texts and viewer count are tidied.
 */
import type { PulseLiveSession } from '../liveSession';
import { mapHostStateToCreatorActivityLifecycle, mapLiveSessionActivityPayload } from './creatorActivity';

// In the first row the removed session wins, although the host is still publishing.
test.each([
  ['publishing', 'removed', 'ended'],
  ['publishing', 'live', 'preparing'],
  ['interrupted', 'live', 'reconnecting'],
  ['connecting', 'live', 'connecting'],
] as const)('a host who is %s in a session that is %s has a card that is %s', (host, session, lifecycle) => {
  expect(mapHostStateToCreatorActivityLifecycle(host, session)).toBe(lifecycle);
});

test('the card leaves out a title that says nothing, and cuts a long one', () => {
  // The cast allows a partial session, with just the fields that these assertions need.
  const session = {
    id: 's1',
    createdBy: 'u1',
    cityKey: 'miami',
    status: 'live',
    viewerCount: 7.9,
  } as PulseLiveSession;
  const describe = (title: string) => mapLiveSessionActivityPayload({ ...session, title }, 'live');

  expect(describe('live now')).toMatchObject({
    title: '',
    statusLabel: 'Live',
    viewerCount: 7,
    isEnded: false,
  });
  // 200 characters go in, and the title's limit of 120 remains.
  expect(describe('x'.repeat(200)).title).toHaveLength(120);
});
