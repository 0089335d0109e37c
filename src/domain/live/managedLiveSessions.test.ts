/*
 * Checks which sessions remain in the host's list after false starts and duplicates are removed.
 */
import type { PulseLiveSession } from './liveSession';
import { filterLiveSessionsForManageDisplay } from './managedLiveSessions';

/**
 * By default an ended session of almost 30 minutes without clips, which is long enough to be
 * listed. The given facts come last and override it.
 */
const session = (id: string, facts: Partial<PulseLiveSession>) => ({
  id,
  cityKey: 'austin',
  status: 'ended',
  clipCount: 0,
  startedAt: '2030-07-04T20:00:10Z',
  endedAt: '2030-07-04T20:30:00Z',
  ...facts,
});

test('the list leaves out false starts, and shows an interrupted session only once', () => {
  // "same minute" shares its city and 20:00 with "first" and is merged into it. "with a clip"
  // lasted only 30 seconds, but its clip keeps it. "false start" lasted exactly two minutes, which
  // is still too short.
  const listed = filterLiveSessionsForManageDisplay([
    session('running', { status: 'live', endedAt: null }),
    session('first', {}),
    session('same minute', { startedAt: '2030-07-04T20:00:50Z' }),
    session('with a clip', { clipCount: 1, endedAt: '2030-07-04T20:00:40Z' }),
    session('false start', { startedAt: '2030-07-04T21:00:00Z', endedAt: '2030-07-04T21:02:00Z' }),
  ]);
  expect(listed.map(({ id }) => id)).toEqual(['running', 'first', 'with a clip']);
});
