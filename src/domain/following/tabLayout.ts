/*
 * Turns a tab's loaded items and follows into counts, a reason for an empty list, and the section
 * flags and texts of the layout. The counts come first: resolveFollowingEmptyReason reads them,
 * and the caller then passes its result with the same counts to buildFollowingTabLayout. Nothing
 * is kept between calls, so the counts, the reason and the tab must belong together.
 */
import type { Translate } from '@i18n/translationKey';

import { sumBy, unique } from '@/core/values/lists';
import type { FollowSubject } from '@/domain/social/followItem';

import type { FollowingActivityItem } from './activity/activityItem';
import type { FollowingItem } from './followingItem';
import {
  FOLLOWING_EVENTS_SECTION_KEYS,
  type FollowingFilterKey,
  getFollowSubjectsForTab,
  resolveFollowingFromFollowsEmptyCopy,
} from './followingTabs';

type Tab = FollowingFilterKey;
type Items = readonly unknown[];

export type FollowingTabCounts = ReturnType<typeof buildFollowingTabCounts>;
export type FollowingTabLayout = ReturnType<typeof buildFollowingTabLayout>;
type FollowingEmptyReason = 'backend_query_failed' | 'no_follows' | (typeof QUIET_REASONS)[Tab];

/**
 * FollowingEmptyReason is derived from this table by tab, so a tab without an entry here doesn't
 * compile.
 */
const QUIET_REASONS = {
  all: 'no_activity',
  live: 'no_live_activity',
  venues: 'no_followed_venue_events',
  organizers: 'no_followed_organizer_events',
  teams: 'no_team_scenes',
} as const;

export function buildFollowingTabCounts({
  followedSubjects,
  hasMoreActivity = false,
  ...items
}: {
  followedSubjects: readonly FollowSubject[];
  /** True if there may be more activities than those that were loaded. */
  hasMoreActivity?: boolean;
  activityItems: readonly Pick<FollowingActivityItem, 'eventId' | 'isLiveNow'>[];
  liveEventItems: readonly Pick<FollowingItem, 'eventId'>[];
} & Record<'followedEventItems' | 'teamSceneItems', Items>) {
  // These counts may add up to less than followCount, which includes follows that
  // getFollowSubjectsForTab assigns to no tab.
  const countSubjects = (tab: Tab) => getFollowSubjectsForTab(followedSubjects, tab).length;
  // An event that is both a live event and the subject of a live activity counts once in
  // liveCount. With live events a and b, live activities for b and c, and one without an eventId,
  // it is 3.
  return {
    activityCount: items.activityItems.length,
    hasMoreActivity,
    eventCount: items.followedEventItems.length,
    liveCount: unique([
      ...items.liveEventItems.map(({ eventId }) => eventId),
      ...items.activityItems.flatMap(({ eventId, isLiveNow }) => (isLiveNow && eventId) || []),
    ]).length,
    sceneCount: items.teamSceneItems.length,
    followCount: followedSubjects.length,
    venueCount: countSubjects('venues'),
    organizerCount: countSubjects('organizers'),
    teamCount: countSubjects('teams'),
  };
}

export function countRenderableFollowingContent({
  followedCount = 0,
  fallbackCount = 0,
  activityCount = 0,
  storiesCount = 0,
}): number {
  const counts = [followedCount, fallbackCount, activityCount, storiesCount];
  // Each count is checked before the sum, because 3 and -3 would otherwise add up to 0 and look
  // like no content.
  if (!counts.every((count) => Number.isInteger(count) && count >= 0))
    throw new TypeError('Following counts must be nonnegative integers');
  return sumBy(counts, (count) => count);
}

/**
 * Each count has its own text, because the plural forms differ. After a failed query, leaves out counts of 0, because
 * they may be wrong.
 */
function formatFollowingTabCountLabel(
  tab: Tab,
  counts: FollowingTabCounts,
  hasFailed: boolean,
  t: Translate,
): string {
  // In each pair, the first word completes the translation key and the second names the count. The
  // constant types let the compiler check both.
  const parts = {
    all: [
      ['updates', 'activityCount'],
      ['follows', 'followCount'],
    ],
    live: [
      ['live', 'liveCount'],
      ['follows', 'followCount'],
    ],
    venues: [
      ['venues', 'venueCount'],
      ['events', 'eventCount'],
    ],
    organizers: [
      ['organizers', 'organizerCount'],
      ['events', 'eventCount'],
    ],
    teams: [
      ['teams', 'teamCount'],
      ['scenes', 'sceneCount'],
    ],
  } as const;
  // If more activities may exist, the number loaded is only a lower bound, so the updates part is
  // dropped: 20 updates and 3 follows show just the follows. After a failure with both counts at
  // 0, the label is an empty string.
  return parts[tab]
    .filter(
      ([what, name]) => (what !== 'updates' || !counts.hasMoreActivity) && (!hasFailed || counts[name] > 0),
    )
    .map(([what, name]) => t(`following.pipeline.counts.${what}`, { count: counts[name] }))
    .join(' · ');
}

export function resolveFollowingEmptyReason({
  isLoading,
  backendFailed,
  tab,
  counts,
}: {
  isLoading: boolean;
  backendFailed: boolean;
  tab: Tab;
  counts: FollowingTabCounts;
}): FollowingEmptyReason | null {
  // While loading, even a failure isn't reported yet. Null therefore means either "not known yet"
  // or "not empty".
  if (isLoading) return null;
  if (backendFailed) return 'backend_query_failed';

  const { eventCount, followCount } = counts;
  // On this tab, having no follows outranks any activity. The other tabs give this reason only if
  // they also hold nothing.
  if (tab === 'all' && followCount === 0) return 'no_follows';

  // What fills a tab differs. One followed venue without events gives venues 0 + 1, so no reason,
  // but leaves all at 0, which gives 'no_activity'. Teams counts scenes rather than followed
  // teams, so follows alone don't fill it.
  const held = {
    all: eventCount,
    live: counts.liveCount,
    venues: eventCount + counts.venueCount,
    organizers: eventCount + counts.organizerCount,
    teams: eventCount + counts.sceneCount,
  };
  if (held[tab] + counts.activityCount > 0) return null;
  return followCount > 0 ? QUIET_REASONS[tab] : 'no_follows';
}

export function buildFollowingTabLayout(
  {
    tab,
    counts,
    emptyReason,
    hasAnyContent,
  }: {
    tab: Tab;
    counts: FollowingTabCounts;
    emptyReason: FollowingEmptyReason | null;
    hasAnyContent: boolean;
  },
  t: Translate,
) {
  const isOn = (...tabs: Tab[]) => tabs.includes(tab);
  // The reason stays in the result even if other content suppresses emptyState, because the count
  // label needs it to detect a failure.
  return {
    sections: {
      showStories: isOn('all', 'live', 'teams'),
      showSuggested: !isOn('live'),
      showRecentActivity: counts.activityCount > 0,
      showFollowedEntities: isOn('venues', 'organizers', 'teams'),
      showScenesNearYou: isOn('all'),
    },
    counts,
    countLabel: formatFollowingTabCountLabel(tab, counts, emptyReason === 'backend_query_failed', t),
    eventsSectionLabel: t(FOLLOWING_EVENTS_SECTION_KEYS[tab]),
    emptyReason,
    emptyState:
      emptyReason && !hasAnyContent ? resolveFollowingFromFollowsEmptyCopy(counts.followCount, tab, t) : null,
  };
}
