/*
 * Covers the choice of a reason for an empty tab and the counts line after a failed load. The
 * cases derive their counts from follows with buildFollowingTabCounts, so a change in how follows
 * are counted shows up here as well.
 */
import { t } from '@i18n/i18n';

import { buildFollowingTabCounts, buildFollowingTabLayout, resolveFollowingEmptyReason } from './tabLayout';

const VENUE = { subjectType: 'venue', subjectKey: 'lantern', displayName: 'Lantern' } as const;
/**
 * In the organizers case, the expected reason requires an organizerCount of 0, so this follow must
 * not count as an organizer despite its subjectType.
 */
const TICKET_FEED = { subjectType: 'organizer', subjectKey: 'feed', displayName: 'Ticketmaster' } as const;

const NOTHING = { activityItems: [], followedEventItems: [], liveEventItems: [], teamSceneItems: [] };

test.each([
  ['all', [], 'no_follows'],
  ['all', [VENUE], 'no_activity'],
  ['live', [VENUE], 'no_live_activity'],
  ['venues', [VENUE], null],
  ['organizers', [VENUE, TICKET_FEED], 'no_followed_organizer_events'],
] as const)(
  'the %s tab with the follows %j explains an empty list by "%s", or by a failure to load',
  (tab, followedSubjects, reason) => {
    const state = {
      tab,
      counts: buildFollowingTabCounts({ ...NOTHING, followedSubjects }),
      isLoading: false,
    };

    expect(resolveFollowingEmptyReason({ ...state, backendFailed: false })).toBe(reason);
    // A failure outranks even the null of the venues case, where the followed venue alone counts
    // as content.
    expect(resolveFollowingEmptyReason({ ...state, backendFailed: true })).toBe('backend_query_failed');
  },
);

test('a tab doesn’t say "0 updates" if the updates couldn’t be loaded', () => {
  const counts = buildFollowingTabCounts({ ...NOTHING, followedSubjects: [VENUE] });
  const labels = (['no_activity', 'backend_query_failed'] as const).map(
    (emptyReason) =>
      buildFollowingTabLayout({ tab: 'all', counts, emptyReason, hasAnyContent: false }, t).countLabel,
  );
  expect(labels).toEqual(['0 updates · 1 follow', '1 follow']);
});
