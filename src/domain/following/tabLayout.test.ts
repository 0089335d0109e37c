import { buildFollowingTabCounts, resolveFollowingEmptyReason } from './tabLayout';

const VENUE = { subjectType: 'venue', subjectKey: 'lantern', displayName: 'Lantern' } as const;
const TICKET_FEED = { subjectType: 'organizer', subjectKey: 'feed', displayName: 'Ticketmaster' } as const;

test.each([
  ['all', [], 'no_follows'],
  ['all', [VENUE], 'no_activity'],
  ['live', [VENUE], 'no_live_activity'],
  ['venues', [VENUE], null],
  ['organizers', [VENUE, TICKET_FEED], 'no_followed_organizer_events'],
] as const)('a quiet %s tab that follows %j is empty for %s', (tab, followedSubjects, reason) => {
  const nothing = { activityItems: [], followedEventItems: [], liveEventItems: [], teamSceneItems: [] };
  const state = { tab, counts: buildFollowingTabCounts({ ...nothing, followedSubjects }), isLoading: false };

  expect(resolveFollowingEmptyReason({ ...state, backendFailed: false })).toBe(reason);
  expect(resolveFollowingEmptyReason({ ...state, backendFailed: true })).toBe('backend_query_failed');
});
