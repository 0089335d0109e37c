/*
 * Defines the tabs of the Following screen and what belongs to each: its route, section title,
 * label, matching follows and texts for an empty list. The tab key links all of these tables. The
 * functions return translated texts through the translator they are given, and hold no language
 * themselves.
 */
import type { Translate } from '@i18n/translationKey';

import { isIngestionSourceDisplayName } from '@/domain/events/sources/ingestionSources';
import type { FollowSubject } from '@/domain/social/followItem';

import { getSurfaceJobEmptyHint } from './surfaceJobs';

/**
 * The key type is derived from this list. Adding a tab makes the compiler demand an entry in the
 * typed test tables, but the route and section tables below declare no such key type, so extend
 * them by hand.
 */
export const FOLLOWING_TABS = ['all', 'live', 'venues', 'organizers', 'teams'] as const;
export type FollowingFilterKey = (typeof FOLLOWING_TABS)[number];

export const FOLLOWING_TAB_SEE_ALL_ROUTES = {
  all: '/following/recent-activity',
  live: '/following/live',
  venues: '/following/venues',
  organizers: '/following/organizers',
  teams: '/following/teams',
} as const;

export const FOLLOWING_EVENTS_SECTION_KEYS = {
  all: 'following.fromYourFollows',
  live: 'following.lists.liveFromYourFollows',
  venues: 'following.lists.eventsAtFollowedVenues',
  organizers: 'following.lists.eventsFromFollowedOrganizers',
  teams: 'following.lists.teamSupporterScenes',
} as const;

export function getFollowingFilterLabel(tab: FollowingFilterKey, t: Translate): string {
  return t(`following.filters.${tab}`);
}

/**
 * These test the followed subjects, not the events. The live tab keeps every follow, because being
 * live is a property of an event. Artists are not listed under organizers here.
 */
const SUBJECT_TESTS: Record<FollowingFilterKey, (subject: FollowSubject) => boolean> = {
  all: () => true,
  live: () => true,
  venues: ({ subjectType }) => subjectType === 'venue',
  // A ticketing feed isn't an organizer that members can follow.
  organizers: ({ subjectType, displayName }) =>
    subjectType === 'organizer' && !isIngestionSourceDisplayName(displayName),
  teams: ({ subjectType }) => subjectType === 'team',
};

export function getFollowSubjectsForTab(
  follows: readonly FollowSubject[],
  tab: FollowingFilterKey,
): FollowSubject[] {
  return follows.filter(SUBJECT_TESTS[tab]);
}

export function getFollowingTabEmptyState(tab: FollowingFilterKey, t: Translate) {
  // The "all" tab uses the texts named "default"; "teams", for instance, leads to
  // "following.pipeline.empty.teams.title".
  const key = `following.pipeline.empty.${tab === 'all' ? 'default' : tab}` as const;
  return { title: t(`${key}.title`), body: t(`${key}.body`) };
}

export function resolveFollowingFromFollowsEmptyCopy(
  followCount: number,
  tab: FollowingFilterKey,
  t: Translate,
) {
  // A member who follows something gets the text of the current tab. With no follows, the tab
  // makes no difference and the general text for the home screen is used.
  if (followCount > 0) return getFollowingTabEmptyState(tab, t);
  const { titleKey, bodyKey } = getSurfaceJobEmptyHint('home_following');
  return { title: t(titleKey), body: t(bodyKey) };
}
